/*
 * Tests how a Fluent catalogue becomes a TypeScript interface, and what is refused on the way. One
 * small catalogue serves all the tests: the first reads it as it is, and the others replace a
 * piece of its text, either in a translation or in the original, and look at the error.
 */
import { expect, test } from 'vitest';
import { textTypes } from './text-types.ts';

const catalogue = `
plain = Done
named = { $name } has left
counted = { $count ->
    [one] { $count } page
   *[other] { $count } pages
}
chosen = { $id ->
    [page] Page
   *[layer] Layer of { $name }
}
open = { $id ->
    [page] Page
   *[other] { $id }
}
`;

// `counted` has only plural keys and so takes a number. `chosen` has other keys and a default that
// is not 'other', so just its keys are allowed. `open` falls back to 'other' and takes any string.
test('texts take what their variables stand for', () => {
  expect(textTypes(catalogue, {})).toContain(`{
  'plain': undefined;
  'named': { name: string | number };
  'counted': { count: number };
  'chosen': { id: 'page' | 'layer'; name: string | number };
  'open': { id: string };
}`);
});

test('a translation that lacks a text or an argument is refused', () => {
  // Gives back a function, since toThrow has to make the call itself to catch the error.
  const translate = (from: string, to: string) => () =>
    textTypes(catalogue, { 'zh-cn.ftl': catalogue.replace(from, to) });
  expect(translate('plain = Done', '')).toThrow('zh-cn.ftl differs from the original in: plain');
  expect(translate('{ $name } has left', 'Gone')).toThrow('in: named');
  expect(translate('   *[layer] Layer of { $name }', '   *[folder] { $name }')).toThrow(
    "in: chosen ($id lacks 'layer'; $id has 'folder' besides)",
  );
  expect(translate('Done', '完成')).not.toThrow();
  // Cuts out the whole `counted` message. A translation may show the count without choosing a
  // plural form, though its type is then 'string | number' and not 'number'.
  const plural = catalogue.slice(catalogue.indexOf('counted'), catalogue.indexOf('chosen'));
  expect(translate(plural, 'counted = { $count } 页\n')).not.toThrow();
});

test.each([
  ['plain = Done', 'plain Done', '2: plain Done'],
  ['plain = Done', 'plain = { Done', '2: plain = { Done'],
  ['{ $name } has left', 'Somebody\nhas left', '4: has left'],
  [
    '   *[other] { $count } pages\n}',
    '    [other] { $count } pages\n}',
    '4: counted = { $count ->',
  ],
  ['pages\n}', 'pages\n}\n    [two] a pair', '8:     [two] a pair'],
])('"%s" that became "%s" is told by its line', (from, to, line) => {
  // toThrow looks for a part of the message, so the line given here has to be the first one
  // reported.
  expect(() => textTypes(catalogue.replace(from, to), {})).toThrow(`can't be read in:\n${line}`);
});
