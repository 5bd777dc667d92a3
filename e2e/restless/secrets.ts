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

/** What the device shows of others, although its user has no right to it. */
export async function findSecrets({ name, email, page }: Player): Promise<string[]> {
  const labels = await page
    .locator('[aria-label]')
    .evaluateAll((elements) => elements.map((element) => element.getAttribute('aria-label')));
  const lines = (await page.locator('body').innerText()).split('\n');
  const shown = new Set([...labels, ...lines]);
  const secrets = (await secretsFor(email)).filter((secret) => shown.has(secret));
  return secrets.map((secret) => `${name} shows “${secret}”, which ${email} may not see`);
}
