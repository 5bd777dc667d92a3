import { expect, test } from 'vitest';
import { overrides } from '../../../biome.json';
import { installTablet } from '../testing/tablet';

installTablet();
const core = await import('#core');
const own = await import('.');

test('the tablet takes each name that it shares with the core from its own accessors', () => {
  const shared = Object.keys(own).filter((name) => name in core);
  const kept = overrides.flatMap(({ linter }) => {
    const options = linter?.rules.style?.noRestrictedImports?.options;
    return options?.paths['#core'].importNames ?? [];
  });
  expect(kept.sort()).toEqual(shared.sort());
});
