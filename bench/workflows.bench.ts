/*
 * Times how long 2000 boards take to reach the store, by the application's workflow and by a plain
 * request, sort and dispatch, so that the difference shows what the workflow costs. Functions in
 * this process stand in for the service. The one for the boards writes its times into the shared
 * `request`, which timeBesidesRequest reads afterwards, so loads must run one after another.
 */
import '../host/toolkit/globals';
import { getApi } from '../core/api/current-api';
import type { BoardInfo } from '../core/model/boards/board-info';
import { sortBoards } from '../core/model/boards/sort-boards';
import { actions } from '../core/store/actions';
import { makeBoard } from '../core/store/testing';
import { startStore } from '../core/workflows/testing';
import { median } from './median';

const BOARDS = 2000;
const ROUNDS = 300;

const { channel } = actions;

/**
 * 7919 and 2000 have no common factor, so the edit times are 0 to 1999, each once and scattered:
 * 0, 1919, 1838. The sort has real work to do and meets no ties.
 */
const listing = (): BoardInfo[] =>
  Array.from({ length: BOARDS }, (_, index) =>
    makeBoard(`board${index}`, { lastEditAt: (index * 7919) % BOARDS }),
  );

/** When the request went out, and when its answer was there. */
const request = { sent: 0, answered: 0 };
const api = getApi();
api.listBoards = async () => {
  request.sent = performance.now();
  await new Promise((resolve) => setTimeout(resolve, 1));
  // Made before `answered` is noted, so that making the boards is not charged to the load.
  const boards = listing();
  request.answered = performance.now();
  return { boards };
};
api.listUserBoardRecords = async () => [];

const channelId = 'smart.PRIVATE_BOARDS';
const store = startStore(channel.setChannels([], channelId));

const byWorkflow = () =>
  new Promise<void>((resolve) => {
    store.dispatch(channel.sagaLoadBoards(resolve));
  });

async function byHand(): Promise<void> {
  const { boards } = await api.listBoards({ channelId });
  store.dispatch(channel.setBoards(sortBoards(boards, 'LASTMODIFIED', new Map())));
}

/** What a listing takes in milliseconds besides waiting for the service. */
async function timeBesidesRequest(load: () => Promise<void>): Promise<number> {
  // Without this, the boards of the round before would satisfy the check of the length below.
  store.dispatch(channel.setBoards([]));
  const start = performance.now();
  await load();
  const end = performance.now();
  const { length } = store.getState().channel.boards;
  if (length !== BOARDS) throw new Error(`${length} boards are in the state.`);
  // Adds the time before the request to the time after its answer: start 0, sent 2, answered 5 and
  // end 9 give 2 + 4 = 6.
  return request.sent - start + (end - request.answered);
}

const times = { workflow: [] as number[], hand: [] as number[] };
for (let round = 0; round < ROUNDS; round++) {
  times.workflow.push(await timeBesidesRequest(byWorkflow));
  times.hand.push(await timeBesidesRequest(byHand));
}
console.log(
  `from SAGA_LOAD_BOARDS to ${BOARDS} boards in the state, besides the request: ${median(times.workflow).toFixed(2)} ms (request, sort and dispatch by hand: ${median(times.hand).toFixed(2)} ms)`,
);
