/*
 * Runs channel actions through the store and checks the state that comes out, often starting from
 * folder F on the screen. Checks with toBe matter as much as contents: they show that an action
 * without effect keeps the same objects. Board orders are compared as joined ids, such as a,c.
 */
import { describe, expect, test } from 'vitest';
import type { ChannelInfo } from '../../../model/channels/channel-info';
import { actions } from '../../actions';
import { afterwards, makeBoard, stateAfter } from '../../testing';

const { channel } = actions;
const folder = (channelId: string, fields: Partial<ChannelInfo> = {}): ChannelInfo => ({
  channelId,
  name: channelId,
  type: 'folder',
  ...fields,
});
const [a, b, c] = [makeBoard('a'), makeBoard('b'), makeBoard('c')];

/** Folders F and G, with F on the screen. */
const inFolder = stateAfter(channel.setChannels([folder('F', { sort: 'A2Z' }), folder('G')], 'F'));
const names = (state: typeof inFolder) => state.channel.boards.map(({ boardId }) => boardId).join();

// The first three ids can't stay active and fall back to the private boards; a listed folder or
// smart channel stays.
test.each([
  ['all_folders', 'smart.PRIVATE_BOARDS'],
  ['gone', 'smart.PRIVATE_BOARDS'],
  ['', 'smart.PRIVATE_BOARDS'],
  ['F', 'F'],
  ['smart.RECENT', 'smart.RECENT'],
])('a list that arrives for %o shows %s', (wanted, shown) => {
  // The second one carries a smart id and must lose to the built-in channel of that id.
  const given = [folder('F'), folder('smart.RECENT', { name: 'not this one' })];
  const state = stateAfter(channel.setChannels(given, wanted)).channel;
  expect(state).toMatchObject({ activeChannelId: shown, channelsState: 'DONE' });
  // Nine smart channels plus folder F; the given smart.RECENT doesn't add one.
  expect(state.channels).toHaveLength(10);
  expect(state.channels.at(-1)).toBe(given[0]);
});

describe('going from channel to channel', () => {
  // setBoards keeps the order given, so F shows c,a here although it sorts A2Z; coming back puts
  // them in order.
  const shown = afterwards(inFolder, channel.setBoards([c, a]));

  test('shows again at once what a channel showed last, in its order', () => {
    const away = afterwards(shown, channel.setActiveChannelId('G'));
    expect(names(away)).toBe('');
    expect(names(afterwards(away, channel.setActiveChannelId('F')))).toBe('a,c');
  });

  test('shows boards there as they are by now', () => {
    // F caches c,a and the starred channel later caches a,b,c. Back in F, a is renamed and loses
    // its star, and the soft delete takes b out of the cached lists. Returning to the starred
    // channel drops the unstarred a, which leaves c.
    const state = afterwards(
      shown,
      channel.setActiveChannelId('smart.STARRED_BOARDS'),
      channel.setBoards([a, b, c].map((board) => ({ ...board, isStarred: true }))),
      channel.setStarredBoardIds(new Set(['a', 'b', 'c'])),
      channel.setActiveChannelId('F'),
      channel.updateBoardFields('a', { boardName: 'z', isStarred: false }),
      actions.trigger.sagaOnUserBoardUpdate('softDelete', 'b'),
      channel.setActiveChannelId('smart.STARRED_BOARDS'),
    );
    expect(names(state)).toBe('c');
    // Unstarring c in the starred channel also reaches the copy cached for F, where the board
    // renamed to z sorts after it.
    const back = afterwards(
      state,
      channel.updateBoardFields('c', { isStarred: false }),
      channel.setActiveChannelId('F'),
    );
    expect(back.channel.boards).toMatchObject([
      { boardId: 'c', isStarred: false },
      { boardName: 'z' },
    ]);
  });

  test('keeps the boards on the screen for the search', () => {
    const searching = afterwards(shown, channel.setActiveChannelId('smart.SEARCH'));
    expect(searching.channel.boards).toBe(shown.channel.boards);
    expect(searching.channel.cachedBoards).toBe(shown.channel.cachedBoards);
  });

  test('forgets what channels showed when one of them is deleted', () => {
    const later = afterwards(
      shown,
      channel.setActiveChannelId('G'),
      channel.setBoards([b]),
      channel.deleteChannels(['G']),
    );
    // G was open, so the default channel takes over; what F had cached goes too, since F is a
    // listed channel.
    expect(later.channel.activeChannelId).toBe('smart.PRIVATE_BOARDS');
    expect(later.channel.cachedBoards.size).toBe(0);
    expect(afterwards(later, channel.deleteChannels(['G']))).toBe(later);
  });
});

describe('boards that arrive', () => {
  test('take the place of their older copies, new ones their place in the order', () => {
    // Named B2, c must sort after b, which holds only when case is ignored; by code units B2 would
    // come before a.
    const renamed = makeBoard('c', { boardName: 'B2', isStarred: true });
    const state = afterwards(inFolder, channel.setBoards([a, c]), channel.addBoards([renamed, b]));
    expect(names(state)).toBe('a,b,c');
    expect(state.channel.boards[2]).toBe(renamed);
    expect([...state.channel.starredBoardIds]).toEqual(['c']);
    expect(afterwards(state, channel.addBoards([]))).toBe(state);
  });

  test('stand before the public ones among templates', () => {
    // The NONE order leaves boards where addTemplates puts them, so the placement itself can be
    // checked.
    const templates = afterwards(
      inFolder,
      channel.setActiveChannelId('smart.TEMPLATES'),
      channel.sortBoards('NONE'),
      channel.setBoards([a, makeBoard('p', { isPublicTemplate: true })]),
    );
    expect(names(afterwards(templates, channel.addBoards([b, a])))).toBe('b,a,p');
    // Without a public template the boundary is the end of the list, so b follows a.
    expect(names(afterwards(templates, channel.setBoards([a]), channel.addBoards([b])))).toBe(
      'a,b',
    );
  });

  test('open the one that was asked for, once', () => {
    const open = afterwards(inFolder, channel.setBoards([a, b], 'b'));
    expect(open.channel.activeBoard).toBe(b);
    // A new copy of the open board doesn't replace it on the canvas, and the unlisted id x below
    // doesn't close it.
    const again = afterwards(open, channel.setBoards([makeBoard('b')], 'b'));
    expect(again.channel.activeBoard).toBe(b);
    expect(afterwards(open, channel.setBoards([a], 'x')).channel.activeBoard).toBe(b);
  });
});

test('a listed board without an identifier is left out', () => {
  // An empty activeBoardId would match this board if it stayed in the list, and a would no longer
  // be open.
  const nameless = makeBoard('');
  const open = afterwards(inFolder, channel.setBoards([a], 'a'));
  const state = afterwards(
    open,
    channel.setBoards([nameless, b], ''),
    channel.addBoards([nameless]),
  );
  expect(names(state)).toBe('b');
  expect(state.channel.activeBoard).toBe(a);
});

describe('a changed board', () => {
  const open = afterwards(inFolder, channel.setBoards([a, b, c], 'b'));

  test('changes in the list and on the canvas, and moves when its order depends on it', () => {
    const state = afterwards(open, channel.updateBoardFields('b', { boardName: 'z' }));
    expect(names(state)).toBe('a,c,b');
    expect(state.channel.activeBoard.boardName).toBe('z');
    expect(state.channel.boards[0]).toBe(a);
  });

  test('that is as it was leaves the state alone', () => {
    // Covers equal values, ids that nothing holds, a folder action on a smart channel, a filter
    // that falls back to the one already set, and a board without waiting tasks.
    for (const same of [
      channel.updateBoardFields('b', { boardName: 'b', pageCount: 0 }),
      channel.updateBoardFields('x', { boardName: 'y' }),
      channel.deleteBoards(['x']),
      channel.updateChannel({ channelId: 'F', sort: 'A2Z' }),
      channel.setFolderStar('smart.RECENT', true),
      channel.setBoardsFilter('no such filter'),
      channel.resolveDelayedTasks('b'),
    ]) {
      expect(afterwards(open, same).channel).toBe(open.channel);
    }
  });

  test('leaves the starred channel with its star', () => {
    const starred = afterwards(
      open,
      channel.setActiveChannelId('smart.STARRED_BOARDS'),
      channel.setBoards([a, b]),
      channel.setStarredBoardIds(new Set(['a', 'b'])),
    );
    expect(starred.channel.activeBoard.isStarred).toBe(true);
    const state = afterwards(starred, channel.updateBoardFields('b', { isStarred: false }));
    expect(names(state)).toBe('a');
    expect([...state.channel.starredBoardIds]).toEqual(['a']);
  });
});

test('sorts by the time of opening as it becomes known', () => {
  const opened = (boardId: string, time: number) => ({ boardId, openAt: new Date(time) });
  // The sort is asked for before any record is known; the records then reorder the list by
  // themselves, with c, which has none, at the end.
  const state = afterwards(
    inFolder,
    channel.setBoards([a, b, c]),
    channel.sortBoards('LASTVIEW'),
    channel.setBoardRecords([opened('b', 2), opened('a', 1)]),
  );
  expect(names(state)).toBe('b,a,c');
  // Opening c at 3 puts it before b at 2 and a at 1, whose records are kept.
  expect(names(afterwards(state, channel.addOrUpdateBoardRecords([opened('c', 3)])))).toBe('c,b,a');
});

test('toggles the selection in the order of the user', () => {
  const state = stateAfter(
    channel.setSelectedBoardIds(['a', 'b']),
    channel.toggleSelectedBoardIds(['b', 'c']),
  );
  expect(state.channel.selectedBoardIds).toEqual(['a', 'c']);
});
