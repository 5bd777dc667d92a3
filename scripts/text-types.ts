import { FluentResource } from '@fluent/bundle';

type Pattern = NonNullable<FluentResource['body'][number]['value']>;
type Select = Extract<Exclude<Pattern, string>[number], { type: 'select' }>;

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
      found.set(element.name, 'string | number');
    }
    if (element.type !== 'select') continue;
    if (element.selector.type === 'var') found.set(element.selector.name, choiceType(element));
    for (const { value } of element.variants) findVariables(value, found);
  }
  return found;
}

/** The messages of a catalogue, each with the type of the arguments that it takes. */
function argumentsOf(catalogue: string): Map<string, string> {
  const entries = new FluentResource(catalogue).body.map(({ id, value }) => {
    const variables = [...findVariables(value ?? '', new Map())];
    const fields = variables.map(([name, type]) => `${name}: ${type}`).join('; ');
    return [id, fields ? `{ ${fields} }` : 'undefined'] as const;
  });
  return new Map(entries);
}

/**
 * The TypeScript form of a catalogue. Every translation must have the same messages, and they must
 * take the same arguments.
 */
export function textTypes(catalogue: string, translations: Record<string, string>): string {
  const messages = argumentsOf(catalogue);
  for (const [name, translation] of Object.entries(translations)) {
    const translated = argumentsOf(translation);
    const ids = new Set([...messages.keys(), ...translated.keys()]);
    const wrong = [...ids].filter((id) => messages.get(id) !== translated.get(id));
    if (wrong.length > 0) throw new Error(`${name} differs from the original in: ${wrong.join()}`);
  }
  const lines = [...messages].map(([id, type]) => `  '${id}': ${type};`);
  return `/** Every text of the interface, with the arguments that it takes. */
export interface Messages {
${lines.join('\n')}
}
`;
}
