/** A Babel plugin for jest, which has no `import()`: what is loaded on demand is required a moment later. */
module.exports = ({ template }) => ({
  visitor: {
    Import({ parentPath: call }) {
      call.replaceWith(
        template.expression.ast`Promise.resolve().then(() => require(${call.node.arguments[0]}))`,
      );
    },
  },
});
