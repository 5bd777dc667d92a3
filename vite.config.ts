import { fileURLToPath } from 'node:url';
import { defineConfig, type Plugin } from 'vite';
import { detoursTo, readSettings, withStandIn } from './scripts/settings.ts';
import { deviceToolkit, webResolve } from './vite.resolve.ts';

/**
 * Serves the build settings to the page as a script of their own, so that one built page works
 * with a stand-in service at any address.
 */
function settingsScript(): Plugin {
  const serve: Plugin['configureServer'] & Plugin['configurePreviewServer'] = (server: {
    middlewares: import('vite').Connect.Server;
  }) => {
    // A broken file is told at once, not by an empty page.
    readSettings();
    server.middlewares.use('/settings.js', (_request, response) => {
      const serviceUrl = process.env.PLIM_SERVICE_URL;
      const settings = serviceUrl ? withStandIn(readSettings(), serviceUrl) : readSettings();
      const detours = serviceUrl ? detoursTo(settings, serviceUrl) : {};
      response.setHeader('Content-Type', 'text/javascript');
      response.end(`globalThis.__PLIM_SETTINGS__ = ${JSON.stringify(settings)};
globalThis.__PLIM_DETOURS__ = ${JSON.stringify(detours)};`);
    });
  };
  return { name: 'settings-script', configureServer: serve, configurePreviewServer: serve };
}

/** The application's own script is asked for with the page, though it runs only once the host is there. */
const preloadApplication: Plugin = {
  name: 'preload-application',
  transformIndexHtml: {
    order: 'post',
    handler: (_html, { bundle = {} }) =>
      Object.values(bundle)
        .filter((file) => file.type === 'chunk' && file.isDynamicEntry && file.name === 'app')
        .map(({ fileName }) => ({
          tag: 'link',
          attrs: { rel: 'modulepreload', crossorigin: true, href: `/${fileName}` },
          injectTo: 'head' as const,
        })),
  },
};

export default defineConfig(({ command }) => ({
  root: fileURLToPath(new URL('./host/page', import.meta.url)),
  server: { host: 'localhost', fs: { allow: [fileURLToPath(new URL('.', import.meta.url))] } },
  preview: { host: 'localhost' },
  build: {
    outDir: fileURLToPath(new URL('./dist/page', import.meta.url)),
    emptyOutDir: true,
    chunkSizeWarningLimit: 4000,
  },
  resolve: webResolve,
  define: {
    __DEV__: 'true',
    // A built page is as fast as the interface is on a device.
    'process.env.NODE_ENV': JSON.stringify(command === 'build' ? 'production' : 'development'),
  },
  assetsInclude: ['**/*.ftl'],
  optimizeDeps: {
    entries: ['main.ts'],
    rolldownOptions: { resolve: { extensions: webResolve.extensions } },
  },
  plugins: [deviceToolkit, settingsScript(), preloadApplication],
}));
