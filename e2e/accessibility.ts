import axe from 'axe-core';
import type { Page } from 'playwright-core';
import { expect } from 'vitest';

/** Text and ground that the design asks for, although they come a little too close. */
const fixedContrasts = [
  '#405eff on #f0f2ff',
  '#727272 on #000000',
  '#a1a1a1 on #ffffff',
  '#fc4747 on #f0f2ff',
  '#ffffff on #f81d1d',
];

/**
 * Finds what keeps people from using the screen, or what is open over it. Whatever lies over a text
 * leaves its contrast undecided, also where nothing of it is seen, such as the border of a card, and so
 * does a picture below it. So the toasts, the artwork and all that is empty stand aside meanwhile.
 */
async function findTroubles(): Promise<axe.Result[]> {
  const artwork = document.querySelectorAll<HTMLElement>('img[alt=""]');
  const layers = [...document.querySelectorAll<HTMLElement>('body div')].filter((view) => {
    const isLayer = getComputedStyle(view).position === 'absolute';
    const isSilent = !view.textContent.trim();
    const isEmpty = isSilent && !view.querySelector('button, input, img, svg');
    const isDrawing = isSilent && view.ariaHidden === 'true';
    return view.id === 'plim-toast-window' || (isLayer && isEmpty) || isDrawing;
  });
  const hidden = [...artwork, ...layers];
  for (const { style } of hidden) style.visibility = 'hidden';
  const { axe } = window as unknown as { axe: typeof import('axe-core') };
  const open = [...document.querySelectorAll<HTMLElement>('[role=dialog], [role=menu]')].at(-1);
  // What shows beside it would count as its ground.
  if (open) [document.body.style.visibility, open.style.visibility] = ['hidden', 'visible'];
  const { violations, incomplete } = await axe.run(open ?? document);
  for (const { style } of [...hidden, document.body, ...(open ? [open] : [])])
    style.visibility = '';
  // Layers that let touches pass count as lying over everything, though little is seen of them.
  const isOnTop = ({ target }: axe.NodeResult) => {
    const text = document.querySelector(String(target[0]));
    const { left, top, width, height } = text?.getBoundingClientRect() ?? new DOMRect();
    return text?.contains(document.elementFromPoint(left + width / 2, top + height / 2)) ?? false;
  };
  const isOverlapped = ({ any }: axe.NodeResult) => any[0]?.data?.messageKey === 'bgOverlap';
  for (const result of incomplete) {
    result.nodes = result.nodes.filter((node) => !isOverlapped(node) || !isOnTop(node));
  }
  return [
    ...violations.filter(({ impact }) => impact === 'serious' || impact === 'critical'),
    ...incomplete.filter(({ id }) => id === 'color-contrast'),
  ];
}

export async function expectAccessible(page: Page): Promise<void> {
  // What is on its way is half transparent.
  await page.waitForTimeout(500);
  await page.evaluate(axe.source);
  const troubles = (await page.evaluate(findTroubles)).flatMap(({ id, nodes }) =>
    nodes.flatMap(({ html, any: [reason] }) => {
      const { fgColor, bgColor } = reason?.data ?? {};
      const isFixed = fixedContrasts.includes(`${fgColor} on ${bgColor}`);
      return isFixed ? [] : `${id}: ${reason?.message}\n  ${html}`;
    }),
  );
  expect(troubles).toEqual([]);
}
