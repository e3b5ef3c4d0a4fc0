const path = require('node:path');

/**
 * Jest lacks `require.context`, with which the bundler collects the files of a language. This replaces it by a helper.
 */
const requireContextForTests = ({ types: t }) => ({
  visitor: {
    CallExpression(call, { filename }) {
      if (!call.get('callee').matchesPattern('require.context')) return;
      const helper = path.join(__dirname, 'scripts/jest/requireContext.js');
      call.node.callee = t.callExpression(t.identifier('require'), [t.stringLiteral(helper)]);
      call.node.arguments.unshift(t.stringLiteral(path.dirname(filename)));
    },
  },
});

module.exports = (api) => ({
  presets: ['babel-preset-expo'],
  plugins: api.env('test') ? [requireContextForTests, '@babel/plugin-transform-dynamic-import'] : [],
});
