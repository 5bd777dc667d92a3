import type { Page } from 'playwright-core';
import type { AppAction } from '../../core/store/actions';
import type { AppState } from '../../core/store/state';

/* The functions handed to the page must each stand alone. */

interface AppStore {
  dispatch(action: AppAction): void;
  getState(): AppState;
}

interface Fiber {
  type: unknown;
  flags: number;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
  memoizedProps: { store?: AppStore } | null;
}

interface Watched {
  redraws: Record<string, number>;
  root?: Fiber;
  findStore(): AppStore;
}

declare global {
  interface Window {
    watched: Watched;
  }
}

/** Counts from the start of the page how often each component is drawn anew. */
export const watchRedraws = (page: Page) =>
  page.addInitScript(() => {
    const PERFORMED_WORK = 1;
    const watched: Watched = {
      redraws: {},
      findStore() {
        let fiber: Fiber | null | undefined = watched.root;
        while (fiber && !fiber.memoizedProps?.store?.dispatch) fiber = fiber.child;
        if (!fiber?.memoizedProps?.store) throw new Error('The page has no store.');
        return fiber.memoizedProps.store;
      },
    };
    const count = (fiber: Fiber, former: Fiber) => {
      const { type, flags } = fiber;
      if (typeof type === 'function' && flags & PERFORMED_WORK) {
        const name = Reflect.get(type, 'displayName') ?? type.name;
        watched.redraws[name] = (watched.redraws[name] ?? 0) + 1;
      }
      if (fiber.child === former.child) return;
      for (let child = fiber.child; child; child = child.sibling) {
        if (child.alternate) count(child, child.alternate);
      }
    };
    const hook = {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberUnmount() {},
      onPostCommitFiberRoot() {},
      onCommitFiberRoot(_: number, { current }: { current: Fiber }) {
        watched.root = current;
        if (current.alternate) count(current, current.alternate);
      },
    };
    Object.assign(window, { watched, __REACT_DEVTOOLS_GLOBAL_HOOK__: hook });
  });

/** What was drawn anew while this was done, the most often first. */
export async function redrawsDuring(page: Page, work: () => Promise<void>): Promise<string> {
  await page.evaluate(() => {
    window.watched.redraws = {};
  });
  await work();
  const redraws = await page.evaluate(() => window.watched.redraws);
  return Object.entries(redraws)
    .sort(([, one], [, other]) => other - one)
    .map(([name, count]) => `${name} ${count}`)
    .join(', ');
}

/** Follows a guest who moves in every frame. One's own guest will do, since the others may be away. */
export const followMovingGuest = (page: Page, frames: number) =>
  page.evaluate(async (frames) => {
    const store = window.watched.findStore();
    const guestId = store.getState().team.myGuestId;
    const viewportPageId = store.getState().quill.activePageId;
    store.dispatch({ type: 'SET_FOLLOWED_GUESTID', guestId });
    for (let step = 1; step <= frames; step++) {
      const viewport = { viewportLeft: step, viewportRight: step + 800, viewportBottom: 600 };
      store.dispatch({ type: 'UPDATE_GUEST', guestId, params: { viewportPageId, ...viewport } });
      await new Promise(requestAnimationFrame);
    }
  }, frames);

/** Fills the board with people. */
export const inviteGuests = (page: Page, count: number) =>
  page.evaluate((count) => {
    const store = window.watched.findStore();
    const { guests, myGuestId } = store.getState().team;
    const me = guests.find((guest) => guest.getGuestId() === myGuestId);
    for (let index = 0; index < count; index++) {
      const id = `guest${index}`;
      const guest = me?.clone().setGuestId(id).setUserId(id).setDisplayName(id);
      if (guest) store.dispatch({ type: 'ADD_GUEST', guest });
    }
  }, count);

/** All of them move in every frame. Yields the milliseconds that the page is at work for one move. */
export const moveGuests = (page: Page, count: number, frames: number) =>
  page.evaluate(
    async ([count, frames]) => {
      const store = window.watched.findStore();
      let time = 0;
      for (let step = 1; step <= frames; step++) {
        const start = performance.now();
        for (let index = 0; index < count; index++) {
          const params = { viewportLeft: step, viewportRight: step + 800 };
          store.dispatch({ type: 'UPDATE_GUEST', guestId: `guest${index}`, params });
        }
        // What is drawn anew is drawn before this goes on.
        await Promise.resolve();
        time += performance.now() - start;
        await new Promise(requestAnimationFrame);
      }
      return time / frames / count;
    },
    [count, frames] as const,
  );
