import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { defineConfig, type Plugin } from 'vite';
import { detoursTo, readSettings, withStandIn } from './scripts/settings.ts';
import { deviceToolkit, webResolve } from './vite.resolve.ts';

const page = fileURLToPath(new URL('./dist/page', import.meta.url));

function settingsScript(): string {
  const serviceUrl = process.env.PLIM_SERVICE_URL;
  const settings = serviceUrl ? withStandIn(readSettings(), serviceUrl) : readSettings();
  const detours = serviceUrl ? detoursTo(settings, serviceUrl) : {};
  const inScript = (value: object) => JSON.stringify(value).replaceAll('<', '\\u003c');
  return `globalThis.__PLIM_SETTINGS__ = ${inScript(settings)};
globalThis.__PLIM_DETOURS__ = ${inScript(detours)};`;
}

/**
 * Writes the build settings into the page as it is served, so that one built page works with a
 * stand-in service at any address.
 */
const servedSettings: Plugin = {
  name: 'served-settings',
  // A broken file is told at once, not by an empty page.
  configureServer: () => void readSettings(),
  transformIndexHtml: (_html, { server }) =>
    server && [{ tag: 'script', children: settingsScript(), injectTo: 'head-prepend' }],
  configurePreviewServer({ middlewares }) {
    readSettings();
    middlewares.use((request, response, next) => {
      if (!/^\/(index\.html)?(\?|$)/.test(request.url ?? '')) return next();
      const html = readFileSync(join(page, 'index.html'), 'utf8');
      response.setHeader('Content-Type', 'text/html');
      response.setHeader('Cache-Control', 'no-cache');
      response.end(html.replace('<head>', () => `<head><script>${settingsScript()}</script>`));
    });
  },
};

/** What bears a hash of its content in its name needs no second look. */
const lastingAssets: Plugin = {
  name: 'lasting-assets',
  configurePreviewServer({ middlewares }) {
    middlewares.use('/assets', (_request, response, next) => {
      response.setHeader('Cache-Control', 'max-age=31536000, immutable');
      next();
    });
  },
};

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
    outDir: page,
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
  plugins: [deviceToolkit, servedSettings, lastingAssets, preloadApplication],
}));
