/*
 * Drives the router through its exported functions on a small tree of pages that draw nothing,
 * from sorting the route list to closing a page by finger. The history is one object for the whole
 * module, so start(tree) resets it before each test. The tests of back key and swipe also render
 * SceneRouter, since both work through mounted pages.
 */
import { act, createEvent, fireEvent, render } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { pressBack } from '../../../host/toolkit/back-handler';
import { installPhone } from '../testing/phone';

// Static imports are evaluated before this line, so the router is imported dynamically, once
// installPhone has finished.
await installPhone();
const { dispatchRoutes, getRouteTemplate, page, router, SceneRouter, useBackKey } = await import(
  '.'
);

/**
 * The handlers append to this; push returns the new length, which is above 0, so they also claim
 * the key.
 */
const pressed: string[] = [];
const Empty = () => null;
const Login = () => null;
function Canvas({ isShared = false }: { isShared?: boolean }) {
  // It listens anew, later than what lies above it.
  useBackKey(() => pressed.push(`canvas ${isShared}`) > 0);
  return null;
}
function Thread() {
  useBackKey(() => pressed.push('thread') > 0);
  return null;
}

const login = page({ key: 'OtherLoginPage', type: 'login' }, Login);
const home = page({ key: 'HomePage' }, Empty);
const canvas = page({ key: 'CanvasPage', type: 'scene' }, Canvas);
const thread = page({ key: 'CommentThreadPage', type: 'alert' }, Thread);
const modal = page({ key: 'ModalAlert', type: 'alert' }, Empty);
const debug = page({ key: 'DebugPage', type: 'login&&scene' }, Empty);
const tree = getRouteTemplate(dispatchRoutes([login, [home, [canvas, debug]], thread, modal]));

const open = () => router.getState().open.map(({ scene }) => scene.key);

beforeEach(() => act(() => router.start(tree)));

test('pages are sorted by where they stand, and none goes without a key', () => {
  // Without a routeConfig it is dropped by isPage, while debug is found two lists deep.
  const unfit = { component: Empty } as unknown as typeof home;
  const groups = dispatchRoutes([unfit, login, [home, [debug]]]);
  const keys = Object.entries(groups).map(([name, pages]) => [
    name,
    pages.map(({ routeConfig }) => routeConfig.key).join(),
  ]);
  expect(Object.fromEntries(keys)).toEqual({
    login: 'OtherLoginPage,DebugPage',
    tab: '',
    scene: 'HomePage,DebugPage',
    alert: '',
    modal: '',
  });
  expect(getRouteTemplate(groups).initial.overlays[0]?.key).toBe('emptyView');
  // An empty key passes isPage, which only looks for a routeConfig; creating the scene is what
  // throws.
  const nameless = { ...home, routeConfig: { key: '' } };
  expect(() => getRouteTemplate(dispatchRoutes([nameless]))).toThrow('unique key');
});

test('changes hold at once, and only the page that is meant closes', () => {
  expect(open()).toEqual(['OtherLoginPage']);
  router.replace('HomePage', {});
  router.push('ModalAlert', { title: 'one' });
  router.push('ModalAlert', { title: 'two' });
  router.pushOnce('ModalAlert', { title: 'three' });
  expect(open()).toEqual(['HomePage', 'ModalAlert', 'ModalAlert']);
  // Of these four calls the middle two close an alert: the first names a page that isn't on top,
  // and the last finds a single page, which pop keeps.
  router.pop('CanvasPage');
  router.pop('ModalAlert');
  router.pop();
  router.pop();
  expect(open()).toEqual(['HomePage']);
  router.push('CommentThreadPage');
  router.push('ModalAlert', {});
  router.close('CommentThreadPage');
  expect(open()).toEqual(['HomePage', 'ModalAlert']);
  router.pop();
  router.push('CanvasPage');
  // Whoever is signed out leaves all that was open.
  router.replace('OtherLoginPage', { showBack: false });
  expect(open()).toEqual(['OtherLoginPage']);
  // DebugPage stands in both branches; the current one is searched first, so the sign-in page
  // stays beneath.
  router.push('DebugPage');
  expect(open()).toEqual(['OtherLoginPage', 'DebugPage']);
});

test('the back key is for the page on top, whoever listened last', () => {
  render(<SceneRouter />);
  act(() => {
    router.replace('HomePage', {});
    router.push('CanvasPage', { isShared: true });
  });
  act(() => router.push('CommentThreadPage'));
  expect(pressBack()).toBe(true);
  act(() => router.pop());
  // This alert has no handler, so the key goes on to the canvas below it.
  act(() => router.push('ModalAlert', {}));
  pressBack();
  act(() => router.reset('modal'));
  expect(pressBack()).toBe(false);
  expect(pressed).toEqual(['thread', 'canvas true']);
});

/** Moves a finger from the left edge, with a step every 10 ms. */
function swipe(target: Element, steps: readonly number[]) {
  let x = 8;
  const touch = (kind: 'touchStart' | 'touchMove' | 'touchEnd', time: number) => {
    const touches = [{ identifier: 1, target, pageX: x, pageY: 200, clientX: x, clientY: 200 }];
    const isDown = kind !== 'touchEnd';
    const event = createEvent[kind](target, {
      changedTouches: touches,
      touches: isDown ? touches : [],
    });
    // PanResponder takes the speed from these stamps: 2 points in 10 ms give 0.2, however fast the
    // test runs.
    Object.defineProperty(event, 'timeStamp', { value: time });
    fireEvent(target, event);
  };
  touch('touchStart', 1000);
  steps.forEach((step, index) => {
    x += step;
    touch('touchMove', 1010 + 10 * index);
  });
  touch('touchEnd', 1010 + 10 * steps.length);
}

const steps = (count: number, size: number) => Array<number>(count).fill(size);

// A page closes from 0.35 × 390 = 136.5 points on, counting the way plus 100 ms at the last speed.
// Roughly, 200 + 20 closes, 100 + 20 stays, 98 + 140 closes and 152 − 120 stays.
test.each([
  ['far and slowly', 'closes', steps(100, 2)],
  ['a quarter of the way, slowly', 'stays', steps(50, 2)],
  ['a quarter of the way, quickly', 'closes', steps(7, 14)],
  ['far and quickly back', 'stays', [...steps(20, 10), ...steps(4, -12)]],
])('a page that is drawn %s %s', async (_, end, way) => {
  vi.stubGlobal('PHONE__WIDTH__', 390);
  router.replace('HomePage', {});
  router.push('DebugPage');
  const { container } = render(<SceneRouter />);
  swipe(container.querySelector('div > :last-child > :last-child') ?? container, way);
  // Outlasts the slide of 140 ms, after which swipeBack closes the page.
  await act(() => new Promise((resolve) => setTimeout(resolve, 400)));
  expect(router.currentScene).toBe(end === 'closes' ? 'HomePage' : 'DebugPage');
});
