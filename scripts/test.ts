import { spawnSync } from 'node:child_process';
import { command } from './command.ts';

/** Everything that must hold, cheapest first; the first failure ends the run. */
const steps: [name: string, ...command: string[]][] = [
  ['Generated code', 'npm', 'run', '--silent', 'generate'],
  ['Types', 'tsc', '--noEmit'],
  ['Lint and format', 'biome', 'ci', '--error-on-warnings'],
  ['Import directions', 'tsx', 'scripts/imports/check.ts'],
  ['Unit and view tests', 'vitest', 'run'],
  ['Device bundles', 'npm', 'run', '--silent', 'bundle'],
  ['Use on devices', 'tsx', 'scripts/start-bundles.ts'],
  ['Browser page', 'vite', 'build', '--logLevel', 'error'],
  ['Whole system', 'tsx', 'scripts/e2e.ts'],
];

await command(async () => {
  for (const [name, program = '', ...args] of steps) {
    console.log(`\n── ${name}`);
    const start = performance.now();
    const { status, error } = spawnSync(program, args, { stdio: 'inherit' });
    if (error) throw new Error(`${name}: ${program} cannot be started; run npm ci first.`);
    if (status !== 0) throw new Error(`\n${name}: failed.`);
    console.log(`   ${((performance.now() - start) / 1000).toFixed(1)} s`);
  }
  console.log('\nEverything holds.');
});
