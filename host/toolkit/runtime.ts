/**
 * What the native toolkit's runtime defines before any script, and libraries take for granted. By
 * the product the script knows that it runs on a native host, whose files and transfers it may use.
 */
Object.assign(globalThis, { global: globalThis });
Object.defineProperty(navigator, 'product', { value: 'ReactNative' });
