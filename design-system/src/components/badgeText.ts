/** A badge has room for three characters. It counts them, not the value. */
export const badgeText = (count: string) => (count.length > 3 ? '999+' : count)
