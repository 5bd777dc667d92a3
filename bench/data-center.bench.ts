/*
 * Times one board listing in two settings, first with the merging switched off and then with it
 * on, and prints the difference of the medians. The source answers from an array in memory and the
 * database keeps its records in a variable, so no network or disk is in the figures. The user,
 * both drive APIs and the folder source have to be in place before the first listing.
 */
import '../host/toolkit/globals';
import {
  addLocalOrDriveApi,
  type BoardInfo,
  getApi,
  IdleBoard,
  LocalApi,
  type LocalOrDriveApi,
  setFolderSource,
  setIsDataCenterOn,
} from '#core';
import type { BoardRecord } from '#native/offline';
import { installModules } from '../host/testing';
import { dataController } from '../src/pad/data/data-center';
import { OfflineModule } from '../src/pad/data/database';
import { median } from './median';

const BOARDS = 2000;
const ROUNDS = 100;

/**
 * 7919 and 2000 share no factor, so the 2000 edit times are all different and out of order: index
 * 1 gets an offset of 1919, index 2 gets 1838.
 */
const boards = Array.from(
  { length: BOARDS },
  (_, index): BoardInfo => ({
    ...IdleBoard,
    boardId: `board${String(index).padStart(17, '0')}`,
    boardName: `Plans of the week ${index}`,
    folderId: `folder${index % 20}`,
    lastEditAt: 1_700_000_000_000 + ((index * 7919) % BOARDS),
    openAt: new Date(1_700_000_000_000 + index),
    isCreator: index % 3 === 0,
  }),
);

/** A database that costs nothing, so that only the merging is measured. */
let stored: readonly BoardRecord[] = [];
installModules({
  OfflineModule: {
    setCurrentUserId() {},
    listBoards: async () => stored,
    // Replaces the whole list instead of adding to it; later calls of listBoards answer with what
    // was given last.
    insertBoards: async (_, given) => {
      stored = given;
      return given;
    },
    updateBoards: async (given) => given,
    deleteBoards: async () => {},
  },
});
const owner = { userId: 'user', source: 'local' } as const;
addLocalOrDriveApi('local', new LocalApi({ ...owner, offlineModule: new OfflineModule(owner) }));
addLocalOrDriveApi('google', {
  listBoards: async () => ({ boards }),
} as unknown as LocalOrDriveApi);
setFolderSource('google');
dataController.onUserIdChanged(owner.userId);

async function measure(isMerged: boolean): Promise<number> {
  setIsDataCenterOn(isMerged);
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const start = performance.now();
    const answer = await getApi().listBoards({ channelId: 'smart.ALL_BOARDS' });
    times.push(performance.now() - start);
    // Guards the figure: a merge that dropped boards, or listed them twice, would be timed for the
    // wrong work.
    if (answer.boards.length !== BOARDS) throw new Error('Boards were lost.');
  }
  return median(times);
}

const alone = await measure(false);
const merged = await measure(true);
console.log(
  `a listing of ${BOARDS} boards, merged with as many on the device: ${(merged - alone).toFixed(2)} ms more than the source's answer alone (${alone.toFixed(2)} ms)`,
);
