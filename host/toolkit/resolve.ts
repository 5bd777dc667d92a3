import { fileURLToPath } from 'node:url';
import type { Plugin } from 'vite';

const pathOf = (file: string) => fileURLToPath(new URL(file, import.meta.url));
const forLibraries = pathOf('./libraries.ts');
const forScript = pathOf('./index.ts');

/** Whoever asks for the toolkit gets its web form. */
export const toolkitAlias = { find: /^react-native$/, replacement: forLibraries };

/** Our own files get the form that answers as the device that the page stands for. */
export const deviceToolkit: Plugin = {
  name: 'device-toolkit',
  enforce: 'pre',
  resolveId(source, importer) {
    const isOurs = importer !== undefined && !importer.includes('/node_modules/');
    return source === forLibraries && isOurs ? forScript : undefined;
  },
};
