/** How wide the app gets in a browser window; wider windows show it as a column. */
export const PHONE_COLUMN_WIDTH = 480
