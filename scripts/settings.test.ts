/*
 * Writes broken settings to a temporary file and expects `readSettings` to name the reason.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import complete from '../settings.json';
import { readSettings } from './settings';

/**
 * Built from the real settings, so that the missing record is the one thing wrong.
 */
const { servers, ...withoutServers } = complete;

test.each([
  ['is not valid JSON', '{'],
  ['"servers" must be a record', JSON.stringify(withoutServers)],
  [
    '"servers.prod.api" must be text',
    JSON.stringify({ ...complete, servers: { ...servers, prod: {} } }),
  ],
])('a broken settings file is told in one sentence: %s', (reason, text) => {
  const folder = mkdtempSync(join(tmpdir(), 'settings-'));
  // Registered before the file is written, so the folder goes even when the test fails.
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = join(folder, 'settings.json');
  writeFileSync(file, text);
  expect(() => readSettings(file)).toThrow(reason);
});
