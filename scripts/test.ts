/*
 * Runs the project's checks one after another as child processes that write straight to this
 * terminal, and stops at the first that fails. Without arguments it runs the full list; with
 * arguments it takes them as parts of test paths and builds a shorter list around the matching
 * tests. Each step is a name to print, a program and its arguments, and its duration is shown once
 * it succeeds.
 */
import { spawnSync } from 'node:child_process';
import { command } from './command.ts';

type Step = readonly [name: string, ...command: string[]];

const generation: Step = ['Generated code', 'npm', 'run', '--silent', 'generate'];
const quickChecks: readonly Step[] = [
  ['Types', 'tsc', '--noEmit'],
  ['Lint and format', 'biome', 'ci', '--error-on-warnings'],
  ['Import directions', 'tsx', 'scripts/imports/check.ts'],
];

/** Cheapest first; the first failure ends the run. */
const everything: readonly Step[] = [
  generation,
  ...quickChecks,
  ['Unit and view tests', 'vitest', 'run'],
  ['Device bundles', 'npm', 'run', '--silent', 'bundle'],
  ['Use on devices', 'tsx', 'scripts/start-bundles.ts'],
  ['Whole system', 'tsx', 'scripts/e2e.ts'],
];

/** The tests whose path contains one of the names: what was asked for comes before what else may be wrong. */
function stepsFor(names: readonly string[]): readonly Step[] {
  // Tracked files and new ones that git does not ignore are both listed, so a test can be chosen
  // before it is added.
  const files = [
    'ls-files',
    '--cached',
    '--others',
    '--exclude-standard',
    '*.test.ts',
    '*.test.tsx',
  ];
  const tests = spawnSync('git', files, { encoding: 'utf8' }).stdout.trim().split('\n');
  const chosen = tests.filter((path) => names.some((name) => path.includes(name)));
  if (chosen.length === 0) throw new Error(`No test is called ${names.join(' or ')}.`);
  const inBrowser = chosen.filter((path) => path.startsWith('e2e/'));
  const others = chosen.filter((path) => !path.startsWith('e2e/'));
  // Steps run in the order they are pushed: generation, chosen unit tests, quick checks, then
  // chosen browser tests.
  const steps: Step[] = [generation];
  // The guard matters: `vitest run` without paths would run every test it finds.
  if (others.length > 0) steps.push(['Unit and view tests', 'vitest', 'run', ...others]);
  steps.push(...quickChecks);
  if (inBrowser.length > 0) steps.push(['Whole system', 'tsx', 'scripts/e2e.ts', ...inBrowser]);
  return steps;
}

await command(async () => {
  const names = process.argv.slice(2);
  for (const [name, program = '', ...args] of names.length > 0 ? stepsFor(names) : everything) {
    console.log(`\n── ${name}`);
    const start = performance.now();
    // spawnSync does not throw: a program that can't be started shows up in `error`, and one ended
    // by a signal has the status null, which counts as a failure below.
    const { status, error } = spawnSync(program, args, { stdio: 'inherit' });
    if (error) throw new Error(`${name}: ${program} cannot be started; run npm ci first.`);
    if (status !== 0) throw new Error(`\n${name}: failed.`);
    console.log(`   ${((performance.now() - start) / 1000).toFixed(1)} s`);
  }
  console.log(names.length > 0 ? '\nThat holds.' : '\nEverything holds.');
});
