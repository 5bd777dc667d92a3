/*
 * Checks how records of boards, folders and preferences are mapped, without any requests. The
 * board cases lay their own fields over one shared record. Strict equality is used where a
 * superfluous key would be a failure, and a partial match where a case is about a few fields.
 */
import { expect, test } from 'vitest';
import { type BoardData, mapBoard, mapBoardList } from './board';
import { type FolderData, mapFolder } from './folder';
import { mapUserPreferenceToWire } from './preference';

const board: BoardData = {
  board_id: 'b',
  board_name: 'Plan',
  created_at: 10,
  last_edit_at: 20,
  page_count: 1,
  thumbnail_url_v2: '',
  preview_url_v2: '',
};
const me = { userId: 'me' };

test('a board has the fields that the reply gave, and no others', () => {
  // Strict equality tells a key that holds undefined from one that is absent, so the undefined tag
  // and the empty `restricted_type` must leave no key behind. Times come in seconds and leave in
  // milliseconds: 10 becomes 10_000.
  expect(mapBoard({ ...board, tag: undefined, restricted_type: '' }, me)).toStrictEqual({
    boardId: 'b',
    boardName: 'Plan',
    createdAt: 10_000,
    lastEditAt: 20_000,
    expireAt: 0,
    pageCount: 1,
    isCreator: false,
    isOwner: false,
    isStarred: false,
    isDeleted: false,
    thumbnailUrlV2: '',
    previewUrlV2: '',
    source: 'plim',
    description: '',
  });
});

// The last row is about precedence: the record's folder `f` beats the `listed` one passed as an
// argument, while the team, which the record lacks, is taken from the arguments.
test.each<[string, Partial<BoardData>, string, object]>([
  ['my board', { creator_id: 'me' }, 'me', { isCreator: true, isOwner: true }],
  ['one I was given', { creator_id: 'x', own: true }, 'me', { isCreator: false, isOwner: true }],
  ['nobody signed in', { creator_id: '' }, '', { isCreator: false }],
  ['a public template', { board_type: 'template', public: true }, 'me', { isPublicTemplate: true }],
  ['a bounded one', { restricted_type: 'fixed' }, 'me', { restrictedType: 'fixed' }],
  ['its own folder wins', { folder_id: 'f' }, 'me', { folderId: 'f', teamId: 'listed' }],
])('boards: %s', (_, data, userId, expected) => {
  expect(mapBoard({ ...board, ...data }, { userId }, 'listed', 'listed')).toMatchObject(expected);
});

test('an empty list may come as null', () => {
  expect(mapBoardList({ boards: null }, me)).toEqual({ boards: [] });
});

test('the team that a folder is listed for wins, and the later time counts', () => {
  const folder: FolderData = {
    folder_id: 'f',
    folder_name: 'Plans',
    team_id: 'team.own',
    created_at: '2024-05-02T00:00:00Z',
    last_edit_at: '2024-05-01T00:00:00Z',
  };
  // The folder was created on 2 May but last edited on 1 May, so the creation time has to come out
  // as the last edit.
  expect(mapFolder(folder, me, 'team.listed')).toMatchObject({
    teamId: 'team.listed',
    type: 'team_folder',
    permission: 'none',
    lastEditAt: folder.created_at,
  });
  // Without a team on either side it is a plain folder, which its user may write to.
  expect(mapFolder({ ...folder, team_id: undefined }, me)).toMatchObject({
    type: 'folder',
    permission: 'write',
  });
});

test('a change of preferences names only what changes', () => {
  const wire = mapUserPreferenceToWire({ colorPalette: ['#FFF'] });
  // The five other preferences must be absent, not undefined.
  expect(wire).toStrictEqual({ color_palette: ['#FFF'] });
  expect(mapUserPreferenceToWire({})).toBeUndefined();
});
