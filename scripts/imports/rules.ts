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
  // Chance is the same for all random stories.
  e2e: ['core'],
};

export const areas = Object.keys(allowed);

/** What stands in an area, lowest first: each folder knows nothing of those after it. */
const order: Record<string, readonly string[]> = {
  core: ['base', 'model', 'api', 'store', 'drives', 'live', 'workflows', 'accessors', 'index'],
  'src/pad': [
    'i18n',
    'kit',
    'data',
    'accessors',
    'tours',
    'account',
    'boards',
    'sign-in',
    'home',
    'canvas',
    'watchers',
    'root',
    'index',
  ],
  'src/phone': [
    'strings',
    'process-values',
    'native-log',
    'i18n',
    'kit',
    'router',
    'data',
    'accessors',
    'alerts',
    'boards',
    'sign-in',
    'join',
    'canvas',
    'menu',
    'home',
    'developer',
    'root',
    'index',
  ],
};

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
  const from = areaOf(file);
  if (!from) return [];
  if (!hasPlace(from, file)) return [`${file}: its folder has no place in the order of ${from}`];
  const isTest = isForTests(file);
  return [...text.matchAll(importPattern)].flatMap((match) => {
    const named = match[1] ?? match[2] ?? '';
    const target = resolve(file, named);
    const to = target && areaOf(target);
    if (!target || !to) return [];
    const wrong = to === from ? !isBelow(from, file, target) : !mayImport(from, to, isTest);
    const crossed = to !== from && named.startsWith('.');
    if (crossed && hasName(to)) return [`${file}: "${named}" must be imported by name`];
    return wrong ? [`${file} may not import "${named}"`] : [];
  });
}

function hasName(folder: string): boolean {
  return Object.values(names).some((start) => `${start}/`.startsWith(`${folder}/`));
}

function mayImport(from: string, to: string, isTest: boolean): boolean {
  return allowed[from]?.includes(to) === true || (isTest && standIns.includes(to));
}

/** What has no place in the order, such as `testing`, may import all of its area. */
function isBelow(area: string, file: string, target: string): boolean {
  const place = placeOf(area, file);
  return place < 0 || placeOf(area, target) <= place;
}

function placeOf(area: string, path: string): number {
  const [folder = ''] = path.slice(area.length + 1).split('/');
  return order[area]?.indexOf(folder.replace(/\.tsx?$/, '')) ?? -1;
}

const hasPlace = (area: string, file: string): boolean =>
  !order[area] || placeOf(area, file) >= 0 || isForTests(file) || file.endsWith('.d.ts');

const isForTests = (file: string): boolean => /(\.test|\/testing)\.tsx?$|\/testing\//.test(file);

function areaOf(path: string): string | undefined {
  return areas.find((folder) => path === folder || path.startsWith(`${folder}/`));
}

function resolve(file: string, named: string): string | undefined {
  if (named.startsWith('.')) return posix.join(posix.dirname(file), named);
  const [name = '', ...rest] = named.split('/');
  const start = names[name];
  return start && [start, ...rest].join('/');
}
