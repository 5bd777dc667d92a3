const { readFileSync } = require('node:fs');
const { dirname, join } = require('node:path');

/** `import text from './file?raw'` builds the text of a file in, as the bundler of the page does. */
const builtInTexts = ({ types }) => ({
  visitor: {
    ImportDeclaration(path, { filename }) {
      const [, file] = /^(.+)\?raw$/.exec(path.node.source.value) ?? [];
      if (!file) return;
      const text = types.stringLiteral(readFileSync(join(dirname(filename), file), 'utf8'));
      const [{ local }] = path.node.specifiers;
      path.replaceWith(types.variableDeclaration('const', [types.variableDeclarator(local, text)]));
    },
  },
});

/** The bundler adds the toolkit's own settings. */
module.exports = {
  plugins: [builtInTexts],
  // Shorter, and nobody lists what a module exports.
  assumptions: { enumerableModuleMeta: true },
};
