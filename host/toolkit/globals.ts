import settings from '../../settings.json';

/** What is there before any script of ours runs: the toolkit's own global, and the build settings. */
Object.assign(globalThis, { __DEV__: true, __PLIM_SETTINGS__: settings });
