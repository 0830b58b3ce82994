/** A category of the catalogue; the top level has the parent "master". */
export type Category = { code: string; name: string; parent: string }
