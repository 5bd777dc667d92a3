/** What the native toolkit's runtime defines before any script, and libraries take for granted. */
Object.assign(globalThis, { global: globalThis });
