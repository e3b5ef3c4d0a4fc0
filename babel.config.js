const path = require('node:path');

/**
 * With `require.context`, the bundler collects the files of a language. Jest lacks it, so in tests this plugin calls a
 * helper instead.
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
