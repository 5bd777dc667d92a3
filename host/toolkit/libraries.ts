/**
 * The toolkit as libraries see it in a browser: its web form, with what they look for beyond that.
 * They must know that they run on the web.
 */
export * from 'react-native-web';
export {
  codegenNativeCommands,
  codegenNativeComponent,
  requireNativeComponent,
  TurboModuleRegistry,
} from './native-parts';
