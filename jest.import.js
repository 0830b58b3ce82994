/** Jest has no `import()` of its own: load the module with `require`, as late as the app would. */
module.exports = ({ template }) => ({
  visitor: {
    Import({ parentPath }) {
      parentPath.replaceWith(
        template.expression.ast`Promise.resolve().then(() => require(${parentPath.node.arguments[0]}))`,
      )
    },
  },
})
