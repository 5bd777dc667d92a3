import { posix } from 'node:path';

/** What each folder may import besides itself. Tests may reach further, see below. */
const allowed: Record<string, readonly string[]> = {
  protocol: [],
  drawing: ['protocol'],
  native: ['protocol'],
  core: ['native', 'protocol'],
  'src/common': ['core', 'native', 'protocol'],
  'src/pad': ['src/common', 'core', 'native', 'protocol'],
  'src/phone': ['src/common', 'core', 'native', 'protocol'],
  app: ['src/pad', 'src/phone', 'src/common', 'core', 'native', 'protocol'],
  // The page is where the script meets its host.
  'host/page': ['host', 'app'],
  host: ['native', 'drawing', 'protocol'],
  service: ['drawing', 'protocol'],
  e2e: [],
};

export const houses = Object.keys(allowed);

/** Rows of the core, lowest first; a row knows nothing of those after it. */
const coreRows = [
  'base',
  'model',
  'api',
  'drives',
  'store',
  'live',
  'workflows',
  'accessors',
  'index',
];

/** The stand-ins, on which tests may run what they test. */
const standIns = ['host', 'service'];

const names: Record<string, string> = {
  '#core': 'core/index',
  '#protocol': 'protocol/index',
  '#drawing': 'drawing/index',
  '#native': 'native',
  '#common': 'src/common',
  '#pad': 'src/pad',
  '#phone': 'src/phone',
};

const importPattern =
  /(?:^|[\n;])\s*(?:import|export)\b[^;'"]*?from\s*['"]([^'"]+)['"]|\bimport\s*\(?\s*['"]([^'"]+)['"]/g;

/** The forbidden imports of one file, each as a sentence. */
export function wrongImports(file: string, text: string): string[] {
  const from = houseOf(file);
  if (!from) return [];
  const isTest = /(\.test|\/testing)\.tsx?$|\/testing\//.test(file);
  return [...text.matchAll(importPattern)].flatMap((match) => {
    const named = match[1] ?? match[2] ?? '';
    const target = resolve(file, named);
    const to = target && houseOf(target);
    if (!target || !to) return [];
    const wrong = to === from ? !rowsFit(file, target) : !mayImport(from, to, isTest);
    const crossed = to !== from && named.startsWith('.');
    if (crossed && hasName(to)) return [`${file}: "${named}" must be imported by name`];
    return wrong ? [`${file}: ${from} may not import "${named}"`] : [];
  });
}

function hasName(folder: string): boolean {
  return Object.values(names).some((start) => `${start}/`.startsWith(`${folder}/`));
}

function mayImport(from: string, to: string, isTest: boolean): boolean {
  return allowed[from]?.includes(to) === true || (isTest && standIns.includes(to));
}

function rowsFit(file: string, target: string): boolean {
  const row = rowOf(file);
  return row < 0 || rowOf(target) <= row;
}

function rowOf(path: string): number {
  const [folder, row = ''] = path.split('/');
  return folder === 'core' ? coreRows.indexOf(row) : -1;
}

function houseOf(path: string): string | undefined {
  return houses.find((folder) => path === folder || path.startsWith(`${folder}/`));
}

function resolve(file: string, named: string): string | undefined {
  if (named.startsWith('.')) return posix.join(posix.dirname(file), named);
  const [name = '', ...rest] = named.split('/');
  const start = names[name];
  return start && [start, ...rest].join('/');
}
