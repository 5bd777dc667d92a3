const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');
const { readFileSync } = require('node:fs');
const { join } = require('node:path');

const defaults = getDefaultConfig(__dirname);

module.exports = mergeConfig(defaults, {
  // A script is translated anew when a text that is built into it has changed.
  cacheVersion: ['pad', 'phone']
    .map((name) => readFileSync(join(__dirname, `src/${name}/i18n/en-us.ftl`), 'utf8'))
    .join(),
  resolver: {
    unstable_enablePackageExports: true,
    assetExts: [...defaults.resolver.assetExts, 'ftl'],
  },
  transformer: {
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
