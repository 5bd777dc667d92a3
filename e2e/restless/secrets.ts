import type { Page } from 'playwright-core';
import { servicePage } from '../service.ts';
import type { Player } from './player.ts';

interface Seen {
  readonly name: string;
  readonly seen_by: readonly string[];
}

interface SeenBoard extends Seen {
  readonly id: string;
  readonly deleted: boolean;
}

export async function askWhoSees(): Promise<{ boards: SeenBoard[]; folders: Seen[] }> {
  const reply = await fetch(`${servicePage}/dev-tools/boards`);
  return reply.json();
}

/** Whether a link to the canvas still leads the user there. */
export const mayOpen = async (email: string, boardId: string): Promise<boolean> =>
  (await askWhoSees()).boards.some(
    ({ id, deleted, seen_by }) => id === boardId && !deleted && seen_by.includes(email),
  );

/** The names of canvases that the user of the device may not see, and of no other canvas. */
async function secretsFor(email: string): Promise<string[]> {
  const { boards } = await askWhoSees();
  const isSeen = ({ seen_by }: SeenBoard) => seen_by.includes(email);
  const seen = new Set(boards.filter(isSeen).map(({ name }) => name));
  return boards.map(({ name }) => name).filter((name) => name && !seen.has(name));
}

/** What can be read on the page. Below the home the last canvas may still be open, where nobody gets. */
const readTexts = (page: Page) =>
  page.evaluate(() =>
    [...document.querySelectorAll('body *')]
      .filter((element) => element.checkVisibility() && !element.closest('[inert]'))
      .flatMap((element) => [
        element.getAttribute('aria-label'),
        element.childElementCount === 0 ? element.textContent : null,
      ]),
  );

/** What the device shows of others, although its user has no right to it. */
export async function findSecrets({ name, email, page }: Player): Promise<string[]> {
  const shown = new Set(await readTexts(page));
  const secrets = (await secretsFor(email)).filter((secret) => shown.has(secret));
  return secrets.map((secret) => `${name} shows “${secret}”, which ${email} may not see`);
}

/** As which it is listed. */
const nameOf = ({ name }: Seen) => name || 'Untitled';

/** Which of these canvases others may see as well. */
export async function findShared(names: readonly string[], email: string): Promise<string[]> {
  const { boards } = await askWhoSees();
  return names.filter((name) =>
    boards.some(
      (board) => nameOf(board) === name && board.seen_by.some((other) => other !== email),
    ),
  );
}

/** What the page calls private, and what it says beside that. */
const readPromises = (page: Page) =>
  page.evaluate(() => {
    const visible = [...document.querySelectorAll('body *')].filter(
      (element) =>
        element.childElementCount === 0 && element.checkVisibility() && !element.closest('[inert]'),
    );
    const saying = (text: string) => visible.filter(({ textContent }) => textContent === text);
    const rows = saying('Only you').map((element) => {
      let row: Element | null = element;
      while (row && !row.querySelector('button')) row = row.parentElement;
      return {
        kind: 'folders' as const,
        name: row?.querySelector('button')?.ariaLabel,
        people: '',
      };
    });
    const dialogs = saying('Only invited people').map((element) => {
      const people = element.closest('[role=dialog]')?.textContent ?? '';
      return { kind: 'boards' as const, name: /“([^”]*)”/.exec(people)?.[1], people };
    });
    return [...rows, ...dialogs];
  });

/** What the device calls private, although others may open it than it says. */
export async function findBrokenPromises({ name, email, page }: Player): Promise<string[]> {
  const promises = await readPromises(page);
  const seen = await askWhoSees();
  return promises.flatMap((promise) => {
    const isMeant = (one: Seen) => nameOf(one) === promise.name && one.seen_by.includes(email);
    const strangers = seen[promise.kind]
      .filter(isMeant)
      .map(({ seen_by }) =>
        seen_by.filter((other) => other !== email && !promise.people.includes(other)),
      );
    // Several may have this name.
    if (strangers.length === 0 || strangers.some((people) => people.length === 0)) return [];
    return `${name} calls “${promise.name}” private, which ${strangers[0]?.join(', ')} may open`;
  });
}
