/*
 * Checks the board, team and template accessors of the home screen against a store opened for each
 * case. Hooks are drawn with the store's draw, their callbacks are called directly, and the
 * outcome is read from the returned values, the dispatched actions or the recorded socket calls.
 * The socket methods are replaced before each test, so no live session is opened.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi } from '../../api/current-api';
import { guestSocketHandler } from '../../live/session/guest-socket-handler';
import { mockTeam } from '../../model/people/team-info';
import { actions } from '../../store/actions';
import { makeBoard } from '../../store/testing';
import { openStore } from '../testing';
import * as boards from './boards';
import * as fetched from './fetched-boards';
import * as teams from './teams';

const { channel, team } = actions;

const socket: string[] = [];
beforeEach(() => {
  // Emptied in place, because the mocks and the tests all hold this same array.
  socket.length = 0;
  for (const name of ['disconnect', 'connect', 'reconnect'] as const) {
    vi.spyOn(guestSocketHandler, name).mockImplementation((...given: unknown[]) => {
      // Arguments are joined to the name, so disconnect(false) is recorded as "disconnect false"
      // and a bare connect() as "connect".
      socket.push([name, ...given].join(' '));
    });
  }
});
afterEach(() => {
  vi.restoreAllMocks();
});

test('boards are found in the order asked for, or in that of the list', () => {
  const info = vi.spyOn(console, 'info').mockImplementation(() => {});
  const { draw } = openStore(channel.setBoards(['a', 'b', 'c'].map((id) => makeBoard(id))));
  const names = (found: { boardId: string }[]) => found.map(({ boardId }) => boardId).join();
  const translate = draw(boards.useBoardIdsToBoardsTranslator).result.current;
  const find = draw(boards.useGetBoardsByIds).result.current;
  // Asked for c and a from the list a, b, c, translate keeps the order of the ids and find that of
  // the list.
  expect([translate(['c', 'a']), find(['c', 'a'])].map(names)).toEqual(['c,a', 'a,c']);
  expect(info).not.toHaveBeenCalled();
  // The unknown id x is dropped, and the message logged then gives the lengths: 2 boards for 3
  // ids.
  expect(names(translate(['c', 'x', 'a']))).toBe('c,a');
  expect(info).toHaveBeenCalledExactlyOnceWith(
    '[I]',
    'useBoardIdsToBoardsTranslator r.length: 2 boardIds.length: 3',
  );
});

const workspace = { ...mockTeam, teamId: 'team.w', isWorkspace: true };
const personal = { ...mockTeam, teamId: 'plim.me' };

// The source is set for a workspace even if it is already active, while the socket is touched only
// when one team replaces another. Coming from an empty id changes the team without any socket
// call.
test.each([
  ['', 'team.w', ['SET_SOURCE', 'SET_ACTIVE_TEAM_ID'], []],
  ['team.w', 'team.w', ['SET_SOURCE'], []],
  ['team.w', 'plim.me', ['SET_ACTIVE_TEAM_ID'], ['disconnect false', 'connect']],
])('from team "%s" to "%s"', (from, to, dispatched, calls) => {
  const store = openStore(team.setTeams([personal, workspace]), team.setActiveTeamId(from));
  store.draw(teams.useSetActiveTeam).result.current(to);
  expect(store.dispatched.map(({ type }) => type)).toEqual(dispatched);
  expect(socket).toEqual(calls);
});

test('the live session is opened anew once the teams are refreshed', () => {
  const { dispatched, draw } = openStore();
  const onDone = vi.fn();
  draw(teams.useRefreshTeams).result.current(onDone);
  // The request is only recorded here, so the test plays the answering side by calling its
  // callback.
  const [request] = dispatched;
  if (request?.type !== 'SAGA_LIST_TEAMS') throw new Error('No teams are asked for');
  request.callback?.({ errMsg: 'failed' });
  // A failed answer neither calls onDone nor touches the socket.
  expect([onDone.mock.calls, socket]).toEqual([[], []]);
  request.callback?.({ errMsg: 'success', data: [] });
  expect(onDone).toHaveBeenCalledOnce();
  expect(socket).toEqual(['disconnect false', 'reconnect']);
});

test('templates are listed whole or not at all', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const api = getApi();
  vi.spyOn(api, 'listTeamTemplates').mockResolvedValue({ boards: [makeBoard('own')] });
  const listPublic = vi.spyOn(api, 'listPublicTemplates');
  const { draw } = openStore(team.setTeams([workspace]), team.setActiveTeamId('team.w'));
  const list = draw(fetched.useListAllTemplates).result.current;
  listPublic.mockResolvedValueOnce({ boards: [makeBoard('public')] });
  expect((await list()).map(({ boardId }) => boardId)).toEqual(['own', 'public']);
  listPublic.mockRejectedValueOnce(new Error('no answer'));
  // The own templates did arrive this time, yet the failure of the public ones empties the whole
  // list.
  expect(await list()).toEqual([]);
});
