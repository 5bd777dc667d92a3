import { toolkitAlias } from './host/toolkit/resolve.ts';

/**
 * How modules are found wherever the script runs without a native host: in the browser page and in
 * tests. The toolkit is replaced by its web form, and files made for the web come first.
 */
export const webResolve = {
  alias: [toolkitAlias],
  extensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
  mainFields: ['browser', 'module', 'main'],
};

/** Packages written for the native toolkit, which Node.js cannot load as they stand. */
export const toolkitPackages = [/react-native(?!-web)/];

export { deviceToolkit } from './host/toolkit/resolve.ts';
