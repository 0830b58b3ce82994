/** The element around each row of a list. Only browsers need one of their own. */
export const ListRow = undefined
