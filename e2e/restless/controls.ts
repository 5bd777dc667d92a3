import type { Page } from 'playwright-core';

/** Something that a page offers to whoever looks at it. */
export interface Control {
  readonly role: string;
  readonly name: string;
  /** Opens a menu. */
  readonly isMenu: boolean;
  /** Where a finger would tap on it. */
  readonly x: number;
  readonly y: number;
}

/** All that can be pressed or written in now, as people and assistive technology find it. */
export const controlsOf = (page: Page): Promise<Control[]> =>
  page.evaluate(() => {
    const pressable =
      'button, a[href], input, textarea, [role=button], [role=link], [role=menuitem], [role=menuitemradio], [role=menuitemcheckbox], [role=tab], [role=radio], [role=checkbox], [role=switch], [role=option]';
    const isAtRest = (element: Element) =>
      element.closest('[inert], [aria-hidden=true], [aria-disabled=true], :disabled') !== null;
    const nameOf = (element: Element) =>
      element.getAttribute('aria-label') ??
      (element.textContent?.trim() ||
        element.getAttribute('placeholder') ||
        element.querySelector('[aria-label]')?.getAttribute('aria-label') ||
        '');
    return [...document.querySelectorAll(pressable)].flatMap((element) => {
      const { left, top, width, height } = element.getBoundingClientRect();
      const [x, y] = [left + width / 2, top + height / 2];
      const isOnScreen = width > 0 && x > 0 && y > 0 && x < innerWidth && y < innerHeight;
      if (!isOnScreen || isAtRest(element)) return [];
      // What lies beneath something else can't be tapped.
      const hit = document.elementFromPoint(x, y);
      if (!hit || !(element.contains(hit) || hit.contains(element))) return [];
      const isField = element.matches('input, textarea');
      const role = element.getAttribute('role') ?? (isField ? 'textbox' : 'button');
      const name = nameOf(element).slice(0, 80);
      const isMenu = element.getAttribute('aria-expanded') === 'false';
      return [{ role, name, isMenu, x: Math.round(x), y: Math.round(y) }];
    });
  });

const PATIENCE = 20_000;
/** What has newly come answers to no tap at first. */
const SETTLED = 450;
/** Until a tap begins to show. */
const REACTION = 250;

/** Presses the first thing of this name as soon as it is offered, and has stood still; tells its whole name. */
export async function press(page: Page, name: string | RegExp): Promise<string> {
  const isMeant = (control: Control) =>
    typeof name === 'string' ? control.name === name : name.test(control.name);
  const end = Date.now() + PATIENCE;
  let offered: Control[] = [];
  let last: Control | undefined;
  let since = 0;
  while (Date.now() < end) {
    offered = await controlsOf(page);
    // Nobody has to be guided through what is new.
    const control = offered.find(isMeant) ?? offered.find(({ name }) => name === 'Skip');
    const isStill = control && control.x === last?.x && control.y === last.y;
    if (!isStill) since = Date.now();
    else if (Date.now() - since > SETTLED) {
      await page.mouse.click(control.x, control.y);
      await page.waitForTimeout(REACTION);
      if (isMeant(control)) return control.name;
    }
    last = control;
    await page.waitForTimeout(120);
  }
  const names = offered.map((control) => `“${control.name}”`).join(', ');
  throw new Error(`${name} is not offered, but ${names || 'nothing'}`);
}
