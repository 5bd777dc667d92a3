import type { Page } from 'playwright-core';

/** Takes a tool into the hand; brushes and other tools lie on two panels of the toolbar. */
export async function takeTool(page: Page, name: string): Promise<void> {
  const tool = page.getByRole('button', { name, exact: true }).first();
  const otherPanel = page.getByRole('button', { name: /^(Brushes|Other tools)$/ });
  // While a canvas opens, its panels may still trade places: then the button just found is out of reach.
  for (let tries = 0; tries < 30 && !(await tool.isVisible()); tries++) {
    await otherPanel.click({ timeout: 1000 }).catch(() => {});
  }
  const isInHand = (await tool.getAttribute('aria-current')) === 'true';
  if (!isInHand) await tool.click();
}
