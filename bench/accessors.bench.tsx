/*
 * Compares two ways for a list of boards and its tiles to read the store: the accessors of the
 * core, and plain selectors that compute the same values. Components, store contents and actions
 * are the same for both; only the hooks handed in as `by` differ. Each action is dispatched and
 * drawn synchronously, while the counters in `drawn` rise as components render.
 */
import '../host/toolkit/globals';
import './page';
import { memo } from 'react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { Provider, useSelector } from 'react-redux';
import * as pb from '#protocol';
import {
  useBoardById,
  useBoardPermission,
  useFilteredBoardIds,
  useIsSelectedBoard,
} from '../core/accessors';
import { type AppAction, actions } from '../core/store/actions';
import { type AppStore, createAppStore } from '../core/store/create-app-store';
import { getBoardPermission } from '../core/store/permissions';
import type { AppState } from '../core/store/state';
import { makeBoard } from '../core/store/testing';

const BOARDS = 2000;
const GUESTS = 40;
const ROUNDS = 250;

const boardId = (index: number) => `board${index % BOARDS}`;
const guestId = (index: number) => `guest${index % GUESTS}`;

/** How often the list and its tiles were drawn. */
const drawn = { list: 0, tiles: 0 };

interface Accessors {
  useIds: () => string[];
  useTile: (id: string) => { name?: string; isSelected: boolean; permission: string };
}

const ours: Accessors = {
  useIds: useFilteredBoardIds,
  useTile(id) {
    const board = useBoardById(id);
    return {
      name: board?.boardName,
      isSelected: useIsSelectedBoard(id),
      permission: useBoardPermission(board),
    };
  },
};

/** The same read with the store library alone. */
const bare: Accessors = {
  // Filter and map build a new array whenever the selector runs on a changed state, and
  // `useSelector` compares by reference, so the list is drawn again even if the ids are the same.
  useIds: () =>
    useSelector(({ channel }: AppState) =>
      channel.boards.filter(channel.boardFilter.filter).map((board) => board.boardId),
    ),
  useTile(id) {
    // With all 2000 boards in the list, a search by each tile compares 2000 × 2001 / 2 = 2,001,000
    // ids for one changed state.
    const board = useSelector(({ channel }: AppState) =>
      channel.boards.find((listed) => listed.boardId === id),
    );
    return {
      name: board?.boardName,
      isSelected: useSelector(({ channel }: AppState) => channel.selectedBoardIds.includes(id)),
      permission: useSelector(({ channel, team }: AppState) =>
        getBoardPermission(board, team.teams, channel.channels),
      ),
    };
  },
};

/**
 * Its props stay equal when the list is drawn again, so a tile is drawn anew only if one of its
 * own hooks yields something new.
 */
const Tile = memo(({ id, by }: { id: string; by: Accessors }) => {
  drawn.tiles++;
  const { name, isSelected, permission } = by.useTile(id);
  return <p className={permission}>{isSelected ? `${name}, selected` : name}</p>;
});

function List({ by }: { by: Accessors }) {
  drawn.list++;
  return by.useIds().map((id) => <Tile key={id} id={id} by={by} />);
}

function openStore(): AppStore {
  const store = createAppStore();
  const boards = Array.from({ length: BOARDS }, (_, index) => makeBoard(boardId(index)));
  const guests = Array.from({ length: GUESTS }, (_, index) =>
    new pb.Guest().setGuestId(guestId(index)).setBoardId(boardId(index)),
  );
  store.dispatch(actions.channel.setBoards(boards));
  store.dispatch(actions.channel.setActiveBoard(makeBoard('open')));
  store.dispatch(actions.team.setGuests(guests, guestId(0)));
  return store;
}

/**
 * The round makes each value differ from the one before: with 40 guests, round 40 moves guest0
 * again, from 1 to 41.
 */
const changes: Record<string, (round: number) => AppAction> = {
  'a guest moves': (round) => actions.team.updateGuest(guestId(round), { viewportLeft: round + 1 }),
  'the open board, which is not listed, changes': (round) =>
    actions.channel.updateBoardFields('open', { lastEditAt: round + 1 }),
  'a listed board is renamed': (round) =>
    actions.channel.updateBoardFields(boardId(round), { boardName: `Plan ${round}` }),
};

function measure(name: string, accessors: Accessors): void {
  const store = openStore();
  const root = createRoot(document.body);
  flushSync(() =>
    root.render(
      <Provider store={store}>
        <List by={accessors} />
      </Provider>,
    ),
  );
  for (const [what, change] of Object.entries(changes)) {
    // The first drawing of the whole list has counted too and must not show in the figures.
    Object.assign(drawn, { list: 0, tiles: 0 });
    const start = performance.now();
    // Without `flushSync` React could join several dispatches into one drawing, and the time would
    // not cover it.
    for (let round = 0; round < ROUNDS; round++) flushSync(() => store.dispatch(change(round)));
    const milliseconds = (performance.now() - start) / ROUNDS;
    console.log(
      `${name}: ${what} ${ROUNDS} times: the list is drawn ${drawn.list} times, tiles ${drawn.tiles} times, ${milliseconds.toFixed(1)} ms each`,
    );
  }
  // Frees the body for the root of the next measurement.
  root.unmount();
}

console.log(`A list of ${BOARDS} boards is on the screen, with ${GUESTS} guests.`);
measure('accessors', ours);
measure('bare selectors', bare);
