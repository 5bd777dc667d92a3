/*
 * Turns a Fluent catalogue into the source text of a TypeScript interface. `declareMessages`
 * parses the catalogue, `findVariables` walks each message for its variables, and `choiceType`
 * derives a type for those that select a variant.
 */
import { FluentResource } from '@fluent/bundle';

type Pattern = NonNullable<FluentResource['body'][number]['value']>;
type Select = Extract<Exclude<Pattern, string>[number], { type: 'select' }>;

const PLURALS = ['zero', 'one', 'two', 'few', 'many', 'other'];

/** What may be passed for a variable that chooses among variants. */
function choiceType({ variants, star }: Select): string {
  const keys = variants.map(({ key }) => key.value);
  // Keys `one` and `other` give `number`; `RECENT` with a default `other` gives `string`, since
  // unlisted values are welcome; `on` and `off` give `'on' | 'off'`.
  if (keys.every((key) => typeof key === 'number' || PLURALS.includes(key))) return 'number';
  if (keys[star] === 'other') return 'string';
  return keys.map((key) => `'${key}'`).join(' | ');
}

function findVariables(pattern: Pattern, found: Map<string, string>): Map<string, string> {
  if (typeof pattern === 'string') return found;
  for (const element of pattern) {
    if (typeof element === 'string') continue;
    // A plain use must not widen a type that a selector has already set.
    if (element.type === 'var' && !found.has(element.name)) {
      found.set(element.name, 'string | number');
    }
    if (element.type !== 'select') continue;
    // Set even if the name was found before, since the choice tells more than `string | number`.
    // Variants are searched too, with the same map.
    if (element.selector.type === 'var') found.set(element.selector.name, choiceType(element));
    for (const { value } of element.variants) findVariables(value, found);
  }
  return found;
}

/** The TypeScript form of a catalogue: each message with the arguments that it takes. */
export function declareMessages(catalogue: string): string {
  const lines = new FluentResource(catalogue).body.map(({ id, value }) => {
    // A map keeps the order of first finding, which becomes the order of the fields.
    const variables = [...findVariables(value ?? '', new Map())];
    const fields = variables.map(([name, type]) => `${name}: ${type}`).join('; ');
    return `  '${id}': ${fields ? `{ ${fields} }` : 'undefined'};`;
  });
  return `// biome-ignore-all format: generated from en-us.ftl by "npx vitest run src/pad/i18n -u"

/** Every text of the interface, with the arguments that it takes. */
export interface Messages {
${lines.join('\n')}
}
`;
}
