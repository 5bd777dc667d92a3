import type { PageEffect, PageEffectDirection } from '#native/canvas/module';

/** In milliseconds and points. */
const TIME = 240;
const WAY = 64;

const WAYS: Readonly<Record<PageEffectDirection, string>> = {
  kNone: '0 0',
  kLeft: `${WAY}px 0`,
  kRight: `${-WAY}px 0`,
  kUp: `0 ${WAY}px`,
  kDown: `0 ${-WAY}px`,
};

/** Lets a page that has just come to be seen arrive from where it lies beside the former one. */
export function turnPage(
  ground: HTMLElement,
  effect: PageEffect,
  direction: PageEffectDirection,
): void {
  if (effect === 'kNone' || matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const translate = effect === 'kDissolve' ? WAYS.kNone : WAYS[direction];
  ground.animate(
    [
      { opacity: 0, translate },
      { opacity: 1, translate: '0 0' },
    ],
    {
      duration: TIME,
      easing: 'cubic-bezier(0.2, 0, 0, 1)',
    },
  );
}
