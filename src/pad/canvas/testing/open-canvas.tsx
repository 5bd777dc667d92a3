import { act, cleanup } from '@testing-library/react';
import { type Ref, useImperativeHandle } from 'react';
import { afterEach, vi } from 'vitest';
import { type AppAction, actions, type BoardInfo, getApi, IdleBoard, mockPage } from '#core';
import type { CanvasModule } from '#native/canvas/module';
import type { CanvasViewCommands, CanvasViewEvents, CanvasViewProps } from '#native/canvas/view';
import { installModules, installViews } from '../../../../host/testing';
import { atWork } from '../../testing/at-work';
import { WhiteBoard } from '../native-canvas';

// Registered by the import alone, for each test file that uses this helper.
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

type Call = [name: string, ...given: unknown[]];

/** Notes what it is told. */
const noting = <Commands extends object>(calls: Call[]): Commands =>
  new Proxy({} as Commands, {
    // Any property is a function that notes its call and returns nothing. This holds for `then` as
    // well, so awaiting such an object would never end.
    get:
      (_, name) =>
      (...given: unknown[]) =>
        void calls.push([String(name), ...given]),
  });

export const board = (fields: Partial<BoardInfo> = {}): BoardInfo => ({
  ...IdleBoard,
  boardId: 'b',
  ...fields,
});
/**
 * One page for each letter: 'ABC' gives the pages A, B and C. The board id has to match that of
 * the open board.
 */
export const listPages = (ids: string, boardId = 'b') =>
  actions.quill.setPages([...ids].map((pageId) => ({ ...mockPage, boardId, pageId })));

/** The native canvas view as it is mounted. */
const native: { props?: CanvasViewProps; commands?: CanvasViewCommands } = {};

/**
 * Keeps the props of the latest drawing, so that `report` calls the current handlers.
 */
function NativeCanvasView({ ref, ...props }: CanvasViewProps & { ref?: Ref<unknown> }): null {
  native.props = props;
  useImperativeHandle(ref, () => native.commands);
  return null;
}

/** The canvas of a board whose pages are named by letters, on a native side that notes everything. */
export async function openCanvas(...more: AppAction[]) {
  const calls: Call[] = [];
  native.commands = noting<CanvasViewCommands>(calls);
  installModules({
    CanvasModule: noting<CanvasModule>(calls),
    GuestsModule: { update() {}, updateMyGuestId() {} },
  });
  installViews({ NativeCanvasView });
  // These requests stay pending, so no answer can change the state in the middle of a test.
  const never = new Promise<never>(() => {});
  for (const request of [
    'getPublicTemplateTagList',
    'getRecentCreateOptionList',
    'getUserPreference',
  ] as const) {
    vi.spyOn(getApi(), request).mockReturnValue(never);
  }
  // The actions of the test come last and can therefore replace the board or the pages.
  const tablet = await atWork(actions.channel.setActiveBoard(board()), listPages('ABC'), ...more);
  tablet.draw(<WhiteBoard />);

  // Note that `take` empties the whole list: calls that weren't asked for are dropped, too, and a
  // later `take` won't find them.
  const canvas = {
    ...tablet,
    /** What the native side was told since the last time, of these commands only. */
    take: (...names: (keyof CanvasModule | keyof CanvasViewCommands)[]) =>
      calls.splice(0).filter(([name]) => names.some((wanted) => wanted === name)),
    view: () => native.props,
    dispatch: (...made: AppAction[]) =>
      act(async () => {
        for (const action of made) tablet.store.dispatch(action);
      }),
    /** Lets the native canvas report something. */
    report: <Name extends keyof CanvasViewEvents>(
      name: Name,
      ...event: Parameters<CanvasViewEvents[Name]>
    ) =>
      act(async () => {
        // An event for which the board gave no handler passes silently.
        const answer = native.props?.[name] as ((...event: unknown[]) => void) | undefined;
        answer?.(...event);
      }),
  };
  // Gets the loading over with and drops the calls made so far, so a test begins with an empty
  // list.
  await canvas.report('onPageLoaded');
  canvas.take();
  return canvas;
}
