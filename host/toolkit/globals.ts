/** What the native toolkit's runtime defines before any script of ours runs. */
Object.assign(globalThis, { __DEV__: true });
