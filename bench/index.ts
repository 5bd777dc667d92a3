/*
 * Finds the measurements in the bench folder by their file names, builds the chosen ones with Vite
 * and runs them in turn with Node. The first that fails stops the rest. Paths are relative, so it
 * has to be started from the root of the project.
 */
import { spawnSync } from 'node:child_process';
import { existsSync, readdirSync } from 'node:fs';
import { build } from 'vite';
import { command } from '../scripts/command.ts';
import { updateMessageClasses } from '../scripts/message-classes.ts';
import { deviceToolkit, toolkitPackages, webResolve } from '../vite.resolve.ts';

/**
 * Runs the measurements named on the command line, or all of them. Each is built as a device would
 * get it, without development tools, and runs in a process of its own.
 */
await command(async () => {
  updateMessageClasses();
  // Other files in the folder don't match and are dropped: data-center.bench.ts gives
  // "data-center", median.ts gives nothing.
  const all = readdirSync('bench')
    .map((file) => /^([a-z-]+)\.bench\.tsx?$/.exec(file)?.[1])
    .filter((name) => name !== undefined);
  const chosen = process.argv.slice(2);
  // Names are checked before anything is built, so a typing error in the last one costs no
  // waiting.
  const unknown = chosen.find((name) => !all.includes(name));
  if (unknown) throw new Error(`No measurement "${unknown}"; there are ${all.join(', ')}.`);
  for (const name of chosen.length > 0 ? chosen : all) {
    console.log(`\n── ${name}`);
    // It waits for the process to end, so two measurements don't compete for the processor.
    const { status } = spawnSync('node', ['--expose-gc', await buildBench(name)], {
      stdio: 'inherit',
    });
    // The status is null if a signal ended the process, which counts as a failure too.
    if (status !== 0) throw new Error(`The measurement "${name}" failed.`);
  }
});

async function buildBench(name: string): Promise<string> {
  const file = [`bench/${name}.bench.ts`, `bench/${name}.bench.tsx`].find(existsSync) ?? '';
  await build({
    configFile: false,
    logLevel: 'error',
    plugins: [deviceToolkit],
    resolve: webResolve,
    define: { __DEV__: 'false', 'process.env.NODE_ENV': '"production"' },
    ssr: {
      noExternal: [...toolkitPackages, /^react/, /redux/, '@fluent/bundle'],
      resolve: { mainFields: webResolve.mainFields },
    },
    build: { ssr: file, outDir: `dist/bench/${name}`, emptyOutDir: true, minify: false },
  });
  return `dist/bench/${name}/${name}.bench.js`;
}
