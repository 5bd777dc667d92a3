import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import complete from '../settings.json';
import { readSettings } from './settings';

const { servers, ...withoutServers } = complete;

test.each([
  ['is not valid JSON', '{'],
  ['"servers" must be a record', JSON.stringify(withoutServers)],
  [
    '"servers.prod.api" must be text',
    JSON.stringify({ ...complete, servers: { ...servers, prod: {} } }),
  ],
])('a broken settings file is told in one sentence: %s', (reason, text) => {
  const file = join(mkdtempSync(join(tmpdir(), 'settings-')), 'settings.json');
  writeFileSync(file, text);
  expect(() => readSettings(file)).toThrow(reason);
});
