/** Whether the script runs on a device; a browser page and a test runner are no native hosts. */
export const isNativeHost = globalThis.navigator?.product === 'ReactNative';
