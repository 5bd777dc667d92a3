/**
 * The bundler takes modules whole. For those of which devices need a part, these files lead there;
 * `lean.test.ts` tells when the application asks for more.
 */
module.exports = {
  '#protocol': 'protocol/on-devices.ts',
  '@bufbuild/protobuf/wire': 'node_modules/@bufbuild/protobuf/dist/esm/wire/base64-encoding.js',
  'react-native-gesture-handler': 'scripts/bundling/gestures.js',
  'react-native-svg': 'scripts/bundling/svg.js',
};
