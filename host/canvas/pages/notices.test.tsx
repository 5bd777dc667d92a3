/*
 * Checks which calls to showNotice send a toast, and with what text.
 */
import { DeviceEventEmitter } from 'react-native';
import { expect, test } from 'vitest';
import { showNotice } from './notices';

test('one notice tells of all that goes wrong at once, and gives each text back once', async () => {
  const told: (string | undefined)[] = [];
  DeviceEventEmitter.addListener('showToast', ({ written }) => told.push(written));
  // "bread" is silent because "milk, bread" holds it; "eggs" is new and joins on a second line.
  for (const words of ['', '', 'milk', 'milk, bread', 'bread', '', 'eggs']) {
    showNotice('refused', words);
  }
  await Promise.resolve();
  expect(told).toEqual(['', 'milk', 'milk, bread', 'milk, bread\neggs']);
});
