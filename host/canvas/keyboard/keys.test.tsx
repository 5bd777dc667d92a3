/*
 * Checks which keys listenToKeys passes on as shortcuts, and which it holds back as the rest of a
 * word. No desk is given, so no command can run on a page.
 */
import { DeviceEventEmitter } from 'react-native';
import { expect, test } from 'vitest';
import { listenToKeys } from './keys';

test('the rest of a word takes no tool when somebody else has closed its field', async () => {
  const taken: string[] = [];
  DeviceEventEmitter.addListener('shortcutEvent', ({ character }) => taken.push(character));
  listenToKeys({ desk: () => undefined });
  const field = document.createElement('textarea');
  document.body.append(field);
  const press = (key: string, at: number, target: HTMLElement = document.body) => {
    const event = new KeyboardEvent('keydown', { key, bubbles: true });
    // The pause between letters is measured by the events' own time stamps, so setting these
    // spares real waiting.
    target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: at }));
  };
  // Each letter comes less than 1000 ms after the one before and renews the wait, even outside the
  // field. Only 'p', 1100 ms after the last, is a shortcut.
  press('h', 1000, field);
  press('e', 1200);
  press('r', 2000);
  press('e', 2900);
  press('p', 4000);

  press('a', 5000, field);
  // Escape ends the writing, so 'm' counts although it follows only 100 ms later; the touch below
  // does the same for 'l'.
  press('Escape', 5100, field);
  press('m', 5200);
  press('a', 6000, field);
  window.dispatchEvent(new Event('pointerdown'));
  press('l', 6200);
  await expect.poll(() => taken).toEqual(['p', 'm', 'l']);
});

test('all words of the interface are never marked, even where the page takes no keys', () => {
  listenToKeys({ desk: () => undefined });
  const press = (target: HTMLElement) => {
    const event = { key: 'a', ctrlKey: true, bubbles: true, cancelable: true };
    return target.dispatchEvent(new KeyboardEvent('keydown', event));
  };
  const field = document.createElement('textarea');
  document.body.append(field);
  // dispatchEvent gives false where the default was prevented: on the body, but not in the field,
  // whose own text may be marked.
  expect([press(document.body), press(field)]).toEqual([false, true]);
});
