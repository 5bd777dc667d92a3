import type { Locator, Page } from 'playwright-core';

/** A board as a card or a row; what else can be pressed on it has other names. */
export const boardCalled = (page: Page, name: string): Locator =>
  page.getByTestId(/profile_allcanvas_thumbnail/).and(page.getByLabel(name, { exact: true }));

/** Makes a canvas without bounds where the home is. */
export async function newCanvas(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'New canvas' }).first().click();
  await page.getByRole('button', { name: 'Infinite canvas' }).click();
}
