import type { Page } from 'playwright-core';

/** Takes a tool into the hand; brushes and other tools lie on two panels of the toolbar. */
export async function takeTool(page: Page, name: string): Promise<void> {
  const tool = page.getByRole('button', { name, exact: true }).first();
  if (!(await tool.isVisible())) {
    await page.getByRole('button', { name: /^(Brushes|Other tools)$/ }).click();
  }
  const isInHand = (await tool.getAttribute('aria-current')) === 'true';
  if (!isInHand) await tool.click();
}
