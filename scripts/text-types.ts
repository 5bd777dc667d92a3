import { FluentResource } from '@fluent/bundle';

type Pattern = NonNullable<FluentResource['body'][number]['value']>;
type Select = Extract<Exclude<Pattern, string>[number], { type: 'select' }>;

/** What may be passed for a variable that is shown as it stands. */
const ANYTHING = 'string | number';
const PLURALS = ['zero', 'one', 'two', 'few', 'many', 'other'];

/** What may be passed for a variable that chooses among variants. */
function choiceType({ variants, star }: Select): string {
  const keys = variants.map(({ key }) => key.value);
  if (keys.every((key) => typeof key === 'number' || PLURALS.includes(key))) return 'number';
  if (keys[star] === 'other') return 'string';
  return keys.map((key) => `'${key}'`).join(' | ');
}

function findVariables(pattern: Pattern, found: Map<string, string>): Map<string, string> {
  if (typeof pattern === 'string') return found;
  for (const element of pattern) {
    if (typeof element === 'string') continue;
    if (element.type === 'var' && !found.has(element.name)) {
      found.set(element.name, ANYTHING);
    }
    if (element.type !== 'select') continue;
    if (element.selector.type === 'var') found.set(element.selector.name, choiceType(element));
    for (const { value } of element.variants) findVariables(value, found);
  }
  return found;
}

type Arguments = ReadonlyMap<string, string>;

/** The messages of a catalogue, each with the types of the arguments that it takes. */
function argumentsOf(name: string, catalogue: string): Map<string, Arguments> {
  const { body } = new FluentResource(catalogue);
  const broken = findBroken(catalogue, new Set(body.map(({ id }) => id)));
  if (broken.length > 0) throw new Error(`${name} can't be read in:\n${broken.join('\n')}`);
  return new Map(body.map(({ id, value }) => [id, findVariables(value ?? '', new Map())]));
}

const ENTRY = /^([a-zA-Z][\w-]*) *=/;
/** What may stand between the braces of an entry, and what may not go on with a text. */
const OUTSIDE = /^(#|$|\s+[^\s[*}.])/;

/** The parser leaves out what it can't read, so that a text would be missing without a word. */
function findBroken(catalogue: string, readIds: ReadonlySet<string>): string[] {
  let depth = 0;
  return catalogue.split('\n').flatMap((line, index) => {
    const id = ENTRY.exec(line)?.[1];
    if (id) depth = 0;
    const isRead = id ? readIds.has(id) : depth > 0 || OUTSIDE.test(line.trimEnd());
    const signs = line.startsWith('#') ? '' : line.replace(/"[^"]*"/g, '');
    depth += signs.split('{').length - signs.split('}').length;
    return isRead ? [] : [`${index + 1}: ${line}`];
  });
}

/** What a translation lacks of an argument, or has beyond it. */
function compareChoices(variable: string, original = '', translated = ''): string[] {
  // Not every language says one thing in another way than many.
  if (translated === ANYTHING && original === 'number') return [];
  const [wanted, given] = [original, translated].map((type) => type.split(' | ').filter(Boolean));
  const without = (some: string[] = [], others: string[] = []) =>
    some.filter((each) => !others.includes(each)).join(', ');
  const [missing, extra] = [without(wanted, given), without(given, wanted)];
  return [
    ...(missing ? [`$${variable} lacks ${missing}`] : []),
    ...(extra ? [`$${variable} has ${extra} besides`] : []),
  ];
}

function compare(id: string, original?: Arguments, translated?: Arguments): string[] {
  if (!original || !translated) return [id];
  const variables = new Set([...original.keys(), ...translated.keys()]);
  const differences = [...variables].flatMap((name) =>
    compareChoices(name, original.get(name), translated.get(name)),
  );
  return differences.length > 0 ? [`${id} (${differences.join('; ')})`] : [];
}

/**
 * The TypeScript form of a catalogue. Every translation must have the same messages, and they must
 * take the same arguments.
 */
export function textTypes(catalogue: string, translations: Record<string, string>): string {
  const messages = argumentsOf('The original', catalogue);
  for (const [name, translation] of Object.entries(translations)) {
    const translated = argumentsOf(name, translation);
    const ids = new Set([...messages.keys(), ...translated.keys()]);
    const wrong = [...ids].flatMap((id) => compare(id, messages.get(id), translated.get(id)));
    if (wrong.length > 0) throw new Error(`${name} differs from the original in: ${wrong.join()}`);
  }
  const lines = [...messages].map(([id, variables]) => {
    const fields = [...variables].map(([name, type]) => `${name}: ${type}`).join('; ');
    return `  '${id}': ${fields ? `{ ${fields} }` : 'undefined'};`;
  });
  return `/** Every text of the interface, with the arguments that it takes. */
export interface Messages {
${lines.join('\n')}
}
`;
}
