import type { BrowserContext } from 'playwright-core';

/** Leads to other sites, or takes from the user the only means to go on. */
export const avoided =
  /^(Continue with|Sign in with (?!Email)|Join with SSO|Terms|Privacy|Upgrade|Manage workspace|Manage$|Leave workspace|Disconnect|Delete( my| your)? account|Help|Contact)|window/i;

/** Keeps taps from it that were meant for something else, which was there a moment before. */
export async function keepFromAvoided(context: BrowserContext): Promise<void> {
  await context.addInitScript((source) => {
    const names = new RegExp(source, 'i');
    const pressable = 'button, a, [role=button], [role=link], [role=menuitem]';
    const hold = (event: Event) => {
      const pressed = event.target instanceof Element && event.target.closest(pressable);
      if (!pressed || !names.test(pressed.ariaLabel ?? pressed.textContent.trim())) return;
      event.stopImmediatePropagation();
      event.preventDefault();
    };
    addEventListener('click', hold, { capture: true });
  }, avoided.source);
}
