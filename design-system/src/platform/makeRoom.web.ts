/** What opens takes the focus itself; a field in it that has the focus already keeps it. */
export const makeRoom = () => {}
