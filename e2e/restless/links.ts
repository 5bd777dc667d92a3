import type { Page } from 'playwright-core';
import { press } from './controls.ts';
import { openLink } from './outlook.ts';
import type { Player } from './player.ts';
import { askWhoSees } from './secrets.ts';

/** A link that somebody else has copied, to a canvas that the player may open. */
export interface ReceivedLink {
  readonly from: Player;
  readonly address: string;
  readonly board: { readonly id: string; readonly name: string };
}

/** Of all that lead to the same canvas, the one that was copied last. */
export async function receivedLinks(
  { email }: Player,
  all: readonly Player[],
): Promise<ReceivedLink[]> {
  const { boards } = await askWhoSees();
  return boards
    .filter(({ deleted, seen_by }) => !deleted && seen_by.includes(email))
    .flatMap((board) =>
      all
        .flatMap((from) => from.links.map((link) => ({ ...link, from, board })))
        .filter((link) => link.email !== email && link.address.includes(`/${board.id}`))
        .slice(-1),
    );
}

const PATIENCE = 15_000;

/** Whether the canvas opens that was meant. */
export async function leadsThere(page: Page, { address, board }: ReceivedLink): Promise<boolean> {
  const title = page.getByRole('heading', { name: board.name || 'Untitled', exact: true });
  return openLink(page, address, PATIENCE)
    .then(() => title.waitFor({ timeout: PATIENCE }))
    .then(
      () => true,
      () => false,
    );
}

/** Copies the link of the open canvas. */
export async function copyLink(page: Page): Promise<void> {
  await press(page, 'Invite');
  await press(page, 'Copy link');
  await press(page, 'Close');
}
