import type { Page } from 'playwright-core';
import { servicePage } from '../service.ts';
import type { Player } from './player.ts';

interface SeenBoard {
  readonly id: string;
  readonly name: string;
  readonly deleted: boolean;
  readonly seen_by: readonly string[];
}

async function askForBoards(): Promise<SeenBoard[]> {
  const reply = await fetch(`${servicePage}/dev-tools/boards`);
  return ((await reply.json()) as { boards: SeenBoard[] }).boards;
}

/** Whether a link to the canvas still leads the user there. */
export const mayOpen = async (email: string, boardId: string): Promise<boolean> =>
  (await askForBoards()).some(
    ({ id, deleted, seen_by }) => id === boardId && !deleted && seen_by.includes(email),
  );

/** The names of canvases that the user of the device may not see, and of no other canvas. */
async function secretsFor(email: string): Promise<string[]> {
  const boards = await askForBoards();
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
