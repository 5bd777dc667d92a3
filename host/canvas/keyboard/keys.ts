import { sendEvent } from '../../events';
import { deleteSelection } from '../selection/menu/actions';
import type { Desk } from '../tools';

interface Place {
  /** The page on show, as far as it may be changed and nothing covers it. */
  desk(): Desk | undefined;
}

const isField = (target: EventTarget | null): boolean =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches('input, textarea, select'));

/** With a marker active, the key isn't meant for the objects that were selected before it. */
function deleteObjects(desk: Desk): void {
  if (!desk.markers.active) deleteSelection(desk);
}

/** What keys do to the page; those with the key that is held for commands have its name in front. */
const commands: Readonly<Record<string, (desk: Desk) => void>> = {
  Delete: deleteObjects,
  Backspace: deleteObjects,
  Escape({ selection, markers }) {
    selection.clear();
    markers.leave();
  },
  'command a': ({ page, selection, markers }) => {
    markers.leave();
    page.history.finish();
    const items = page.content.stacked().filter((item) => page.isOpen(item));
    selection.choose(items.map(({ key }) => key));
  },
  'command z': ({ page }) => page.history.undo(),
  'command shift z': ({ page }) => page.history.redo(),
  'command y': ({ page }) => page.history.redo(),
};

/** In milliseconds. */
const BETWEEN_LETTERS = 1000;

/**
 * Tells which keys are still meant for a text field: somebody else may close it in the middle of a word, by
 * deleting the page. Whoever ends the text, or touches something, is done with it.
 */
function watchWriting(): (event: KeyboardEvent) => boolean {
  let last = Number.NEGATIVE_INFINITY;
  const isWriting = ({ timeStamp }: Event) => timeStamp - last < BETWEEN_LETTERS;
  const end = () => {
    last = Number.NEGATIVE_INFINITY;
  };
  const follow = (event: KeyboardEvent) => {
    if (event.key === 'Escape' || event.key === 'Enter') end();
    else if (isField(event.target) || isWriting(event)) last = event.timeStamp;
  };
  window.addEventListener('keydown', follow, true);
  window.addEventListener('pointerdown', end, true);
  return isWriting;
}

/** Takes what is typed outside of all text fields: some keys are the canvas's, some the application's. */
export function listenToKeys(place: Place): void {
  const isForField = watchWriting();
  window.addEventListener('keydown', (event) => {
    const { key, target, ctrlKey, metaKey, altKey, shiftKey } = event;
    if (isField(target) || event.defaultPrevented) return;
    const isCommand = ctrlKey || metaKey;
    if (!isCommand && isForField(event)) return;
    // With capitals locked, all letters are large.
    const letter = `${shiftKey ? 'shift ' : ''}${key.toLowerCase()}`;
    const name = isCommand ? `command ${letter}` : key;
    // Else the browser would mark all words of the interface.
    if (name === 'command a') event.preventDefault();
    const command = commands[name];
    const desk = command && place.desk();
    if (desk) {
      event.preventDefault();
      command(desk);
    } else if (key.length === 1 && !isCommand && !altKey) {
      sendEvent('shortcutEvent', { character: key });
    }
  });
}
