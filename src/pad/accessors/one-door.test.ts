/*
 * Compares the names exported by both the accessors and the core with those that the Biome
 * configuration forbids importing from the core. A name lacking on either side fails, as does one
 * listed twice.
 */
import { expect, test } from 'vitest';
import * as core from '#core';
import { overrides } from '../../../biome.json';
import * as own from '.';

test('the tablet takes each name that it shares with the core from its own accessors', () => {
  const shared = Object.keys(own).filter((name) => name in core);
  const kept = overrides.flatMap(({ linter }) => {
    const paths = linter?.rules.style?.noRestrictedImports?.options.paths;
    return paths?.['#core']?.importNames ?? [];
  });
  expect(kept.sort()).toEqual(shared.sort());
});
