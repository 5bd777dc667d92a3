/*
 * Reads the application's sources as text, gathers the names they import from a module, and holds
 * them against the lists in `lean.cjs`. Tests, web variants and testing helpers are left out.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import * as onDevices from '../../protocol/on-devices';
import lean from './lean.cjs';

const sources = ['app', 'core', 'native', 'src'].flatMap((folder) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((name) => /\.tsx?$/.test(name) && !/\.(test|web)\.tsx?$|testing/.test(name))
    .map((name) => readFileSync(`${folder}/${name}`, 'utf8')),
);

/** What the application takes from a module; all of the messages go by the name "pb". */
function namesFrom(module: string): string[] {
  // Finds imports with braces that begin a line, but no `import type`.
  const imports = new RegExp(`^import (?!type)[^;]*?\\{([^}]*)\\}[^;]*? from '${module}';`, 'gm');
  const find = (pattern: RegExp) =>
    sources.flatMap((text) => [...text.matchAll(pattern)].map(([, found = '']) => found));
  // Of `a as b` the exported name `a` counts; `type B` shrinks to `type` and is dropped.
  const named = find(imports)
    .flatMap((list) => list.split(','))
    .map((name) => name.trim().split(' ')[0] ?? '')
    .filter((name) => name !== '' && name !== 'type');
  return module === '#protocol' ? [...named, ...find(/\bpb\.(\w+)/g)] : named;
}

test.each(Object.entries(lean.parts))('devices have all that is used of %s', (module, file) => {
  // For `fflate` this reads the source of the built file, so no build is needed first.
  const text = readFileSync(file.replace('dist/lean', 'scripts/bundling'), 'utf8');
  const isThere = (name: string) =>
    module === '#protocol' ? name in onDevices : new RegExp(`\\b${name}\\b`).test(text);
  const names = namesFrom(module);
  // An empty list would pass the next check without proving anything.
  expect(names.length).toBeGreaterThan(0);
  expect(names.filter((name) => !isThere(name))).toEqual([]);
});

test('nothing is left out of the toolkit that is used', () => {
  expect(namesFrom('react-native').filter((name) => lean.unused.includes(name))).toEqual([]);
});
