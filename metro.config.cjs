const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');
const { readFileSync } = require('node:fs');
const { basename, join } = require('node:path');
const { parts, unused } = require('./scripts/bundling/lean.cjs');

const defaults = getDefaultConfig(__dirname);
const toolkit = require.resolve('react-native');

module.exports = mergeConfig(defaults, {
  // Scripts are translated anew when the way to do it has changed, or a text that is built into them.
  cacheVersion: ['babel.config.cjs', 'src/pad/i18n/en-us.ftl', 'src/phone/i18n/en-us.ftl']
    .map((file) => readFileSync(join(__dirname, file), 'utf8'))
    .join(),
  resolver: {
    unstable_enablePackageExports: true,
    assetExts: [...defaults.resolver.assetExts, 'ftl'],
    resolveRequest(context, name, platform) {
      if (Object.hasOwn(parts, name)) {
        return { type: 'sourceFile', filePath: join(__dirname, parts[name]) };
      }
      const isUnused = context.originModulePath === toolkit && unused.includes(basename(name));
      return isUnused ? { type: 'empty' } : context.resolveRequest(context, name, platform);
    },
  },
  transformer: {
    babelTransformerPath: join(__dirname, 'scripts/bundling/transformer.cjs'),
    // Start-up relies on modules being loaded in the order of their imports, not at their first use.
    getTransformOptions: async () => ({
      transform: { experimentalImportSupport: false, inlineRequires: false },
    }),
  },
  serializer: {
    // The build settings come first: modules read them while they load.
    getPolyfills: (options) => [
      join(__dirname, 'dist/settings.js'),
      ...defaults.serializer.getPolyfills(options),
    ],
  },
});
