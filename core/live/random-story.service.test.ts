/*
 * Plays seeded stories in which three people change one board at the same time, and then checks
 * that each has the same board as a fourth who opens it afterwards. The board is reduced by
 * boardOf to what is shared, so that local details can't cause a difference. Changes left unsent
 * get another chance before the comparison.
 */
import { expect, test, vi } from 'vitest';
import type { Client } from '../testing/client';
import { changeAnything } from '../testing/random-changes';
import { storySeeds } from '../testing/story-seeds';
import { tellStories } from '../testing/tell-stories';

const pace = { changes: 80, longestPause: 30 };
const limit = { timeout: 60_000 };

const { clients, tell, rest } = tellStories(
  // These changes show at once, and stay as the user made them when the request fails.
  /\/(move|skip|unskip|transition|reorder)$/,
  { email: 'maya@test.example' },
  { email: 'sam@test.example' },
  { email: 'ada@test.example' },
  { email: 'ben@test.example' },
);

const open = (client: Client, boardId: string) =>
  new Promise<void>((resolve, reject) => {
    const { sagaOpenBoardByBoardId } = client.actions.channel;
    // The action reports its result through a callback; any message but 'success' rejects, so the
    // test fails at the opening and not later in a comparison.
    const settle = ({ errMsg }: { errMsg: string }) =>
      errMsg === 'success' ? resolve() : reject(new Error('The board did not open.'));
    client.dispatch(sagaOpenBoardByBoardId(boardId, '', settle));
  });

/**
 * Clients may hold the same annotations in different orders, and toEqual minds the order of
 * arrays.
 */
const byId = (a: { id: string }, b: { id: string }) => a.id.localeCompare(b.id);

/** All that people share on the open board. */
function boardOf({ state, annotations }: Client) {
  const { boardName, backgroundColor, backgroundGrid, pageCount } = state.channel.activeBoard;
  const { thread, sticker } = state.annotation;
  const framesOf = (id: string) =>
    state.quill.frames
      .find(({ pageId }) => pageId === id)
      ?.frames.map(({ index: _index, thumbnail: _thumbnail, ...frame }) => frame);
  // Pages, frames and comments keep their order, so a difference in it fails the test; threads and
  // stickers are sorted by id. Frames are compared without index and thumbnail.
  return {
    board: { boardName, backgroundColor, backgroundGrid, pageCount },
    pages: state.quill.pages.map(({ pageId, name }) => ({
      pageId,
      name,
      frames: framesOf(pageId),
    })),
    threads: thread.annotations
      .map(({ id, pageId, message, resolved, position, comments }) => {
        const texts = comments.map((comment) => comment.message);
        return { id, pageId, message, resolved, x: position.worldX, texts };
      })
      .sort(byId),
    olderThreads: state.comment.commentThreads
      .map(({ thread_id: id, message, resolved, x, comments }) => {
        const texts = comments.map((comment) => comment.message);
        return { id, message, resolved, x, texts };
      })
      .sort(byId),
    stickers: sticker.annotations
      .map(({ id, pageId, message, position }) => {
        // Stickers are compared by the service's id, as the client that made one may know it by
        // another.
        return { id: annotations.toServerId(id), pageId, message, x: position.worldX };
      })
      .sort(byId),
  };
}

test.for(storySeeds)('after story %i all have the board of the service', limit, async (seed) => {
  // The newcomer comes to the board only when all is over, and so sees what the service has.
  const newcomer = clients.at(-1) as Client;
  const people = clients.slice(0, -1);
  const [owner] = people as [Client];
  const { boardId } = await owner.api.createBoard({ boardName: `Story ${seed}` });
  // The newcomer is granted access too, though it opens the board much later.
  const userIds = clients.map(({ user }) => user.userId);
  await owner.api.grantUsersBoards({ boardIds: [boardId], userIds, permission: 'write' });
  for (const client of people) {
    await open(client, boardId);
    // Each person must have the new board's single page before the story starts to change it.
    await vi.waitFor(() => expect(client.state.quill.pages).toHaveLength(1));
  }

  await tell(seed, pace, (random) => {
    const client = random.pick(people);
    if (client) changeAnything(client, random);
  });
  await rest();
  // What could not be sent during the story is sent now, and the second rest lets it reach the
  // others.
  for (const client of people) client.sendUnsent();
  await rest();

  await open(newcomer, boardId);
  await vi.waitFor(
    () => {
      // The newcomer is read again at each attempt, because it may still be loading too.
      const expected = boardOf(newcomer);
      // Without this, boards that are all still empty would pass as equal.
      expect(expected.pages).not.toEqual([]);
      for (const client of people) expect(boardOf(client)).toEqual(expected);
    },
    { timeout: 15_000, interval: 100 },
  );
});
