/*
 * Prepares `dist/` and then has Metro bundle `app/index.ts` for iOS and Android in turn. The steps
 * run in sequence, and a failure in one of them ends the command before the next.
 */
import { mkdirSync, statSync, writeFileSync } from 'node:fs';
import Metro from 'metro';
import { build } from 'vite';
import { command } from './command.ts';
import { updateMessageClasses } from './message-classes.ts';
import { readSettings } from './settings.ts';

/** Builds the script that a native host loads, one for each platform, into `dist/`. */
await command(async () => {
  updateMessageClasses();
  mkdirSync('dist', { recursive: true });
  const settings = JSON.stringify(readSettings());
  writeFileSync('dist/settings.js', `globalThis.__PLIM_SETTINGS__ = ${settings};\n`);
  // `lean.cjs` points `fflate` at the file made here, so it has to exist before Metro starts.
  await build({
    configFile: false,
    logLevel: 'error',
    build: {
      lib: { entry: 'scripts/bundling/fflate.js', formats: ['es'], fileName: 'fflate' },
      outDir: 'dist/lean',
      minify: false,
    },
  });
  const config = await Metro.loadConfig({ config: 'metro.config.cjs' });
  Object.assign(config, { reporter: { update() {} } });
  for (const platform of ['ios', 'android']) {
    const out = `dist/plim.${platform}.js`;
    await Metro.runBuild(config, {
      entry: 'app/index.ts',
      platform,
      out,
      minify: true,
      dev: false,
      sourceMap: true,
      sourceMapUrl: `plim.${platform}.map`,
    });
    // The size is that of the script alone, without its source map.
    console.log(`${out}  ${(statSync(out).size / 1024).toFixed(0)} KiB`);
  }
});
