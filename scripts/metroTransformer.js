// Every file is built as usual, but for those that the app needs as a text, to write them into a page.
const { getDefaultConfig } = require('expo/metro-config')

const usual = require(getDefaultConfig(process.cwd()).transformer.babelTransformerPath)
const isText = filename => filename.endsWith('jquery.min.js')

module.exports = {
  ...usual,
  transform: file =>
    usual.transform(
      isText(file.filename) ? { ...file, src: `module.exports = ${JSON.stringify(file.src)}` } : file,
    ),
}
