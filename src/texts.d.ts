/** Built as a text, see `scripts/metroTransformer.js`. */
declare module 'jquery/dist/jquery.min.js' {
  const text: string
  export default text
}
