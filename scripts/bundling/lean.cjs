/**
 * The bundler takes modules whole. These are files with the parts of them that devices need;
 * `lean.test.ts` tells when the application asks for more.
 */
const parts = {
  '#protocol': 'protocol/on-devices.ts',
  '@bufbuild/protobuf/wire': 'node_modules/@bufbuild/protobuf/dist/esm/wire/base64-encoding.js',
  fflate: 'dist/lean/fflate.js',
  'react-native-gesture-handler': 'scripts/bundling/gestures.js',
  'react-native-svg': 'scripts/bundling/svg.js',
};

/** What the toolkit's entry offers, and neither the application nor a library takes. */
const unused = [
  ...['ActionSheetIOS', 'Button', 'DrawerLayoutAndroid', 'ImageBackground', 'InputAccessoryView'],
  ...['KeyboardAvoidingView', 'Modal', 'PermissionsAndroid', 'PushNotificationIOS', 'Share'],
  ...['Switch', 'TouchableHighlight', 'TouchableNativeFeedback', 'VirtualCollectionView'],
  ...['VirtualColumn', 'VirtualColumnGenerator', 'VirtualRow', 'VirtualView'],
];

module.exports = { parts, unused };
