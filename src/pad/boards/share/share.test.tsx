/*
 * Tests the sharing dialog as a whole, from its buttons and messages down to the requests it
 * makes, with spies in place of the service's methods. All tests but the last draw it through
 * share, act as the user or pass on news through the store or the event bus, and then read rows,
 * messages and requests. A spy that is to answer the dialog's first questions has to be set before
 * share; what answers the user's own steps can be set after it.
 */
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { parseAccessibleLink } from '#common/links/parse-accessible-link';
import { holdAnswers } from '#common/testing/held-answers';
import {
  ApiError,
  type AuthResult,
  actions,
  type BoardMember,
  type ChannelInfo,
  EventBus,
  EventNames,
  getApi,
  IdleBoard,
  mockTeam,
  mockUser,
  NetStatuses,
} from '#core';
import { atWork } from '../../testing/at-work';
import { stored } from '../../testing/tablet';
import { boardLink } from './link/board-link';
import { ShareModal } from './share-modal';

const { auth, channel, team } = actions;

const me = { ...mockUser, userId: 'me', displayName: 'Maya', email: 'maya@studio.test' };
const ines = { ...mockUser, userId: 'ines', displayName: 'Inés', email: 'ines@studio.test' };
const signedIn: AuthResult = { accessToken: '', sessionKey: '', user: me };
const board = { ...IdleBoard, boardId: 'A', boardName: 'Plans', isOwner: true, isCreator: true };
/**
 * Its team is the workspace that share makes the active one, whose members alone can be invited to
 * it.
 */
const folder: ChannelInfo = {
  channelId: 'F',
  name: 'Clients',
  type: 'team_folder',
  teamId: 'team.1',
  isCreator: true,
};
/**
 * Inés begins with the right to read, so "Can view" is what her row has to return to after a
 * refusal.
 */
const members: BoardMember[] = [
  { ...me, isCreator: true, permission: 'write' },
  { ...ines, isCreator: false, permission: 'read' },
];
const refusal = new Error('refused');

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // Unless a test says otherwise, Inés belongs to the workspace and to the board, while the folder
  // lists nobody.
  vi.spyOn(getApi(), 'listUsers').mockResolvedValue({ users: [me, ines] });
  vi.spyOn(getApi(), 'listBoardUsers').mockResolvedValue({ users: members });
  vi.spyOn(getApi(), 'queryBoardFolderInfo').mockResolvedValue(null);
  vi.spyOn(getApi(), 'listFolderUsers').mockResolvedValue([]);
  // Skipped boards and addresses invited before are kept here, and would otherwise reach the next
  // test.
  stored.open.clear();
});
afterEach(() => {
  // Unmounted while the spies still stand, so that nothing drawn can meet the real methods.
  cleanup();
  vi.restoreAllMocks();
});

const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }));
/**
 * A menu takes a moment to open, so this waits for its item, whereas press expects its button to
 * be there.
 */
const choose = async (name: string) =>
  fireEvent.click(await screen.findByRole('menuitem', { name }));

/**
 * Signs Maya in to the workspace, with folder F active and board A open, and draws the dialog over
 * them. The name is that of the board, for the test that needs one without.
 */
async function share(shareData: Parameters<typeof ShareModal>[0]['shareData'], name = 'Plans') {
  const workspace = { ...mockTeam, teamId: 'team.1', name: 'Studio', isWorkspace: true };
  const tablet = await atWork(
    auth.setAuthDone(signedIn),
    team.setTeams([workspace]),
    team.setActiveTeamId('team.1'),
    channel.setChannels([folder], 'F'),
    channel.setActiveBoard({ ...board, boardName: name }),
  );
  // A mere spy: the dialog stays drawn after asking to be closed, and a test can go on with it.
  const onRequestClose = vi.fn();
  tablet.draw(<ShareModal shareData={shareData} onRequestClose={onRequestClose} />);
  return { ...tablet, onRequestClose };
}

const activeBoard = { type: 'activeBoard', lastRequestCodeInfo: null } as const;
/** On a busy machine. */
const patience = { timeout: 5000 };
/** What can be seen can be pressed a moment later, when its effects have run. */
const findSettled = async (name: string | RegExp) => {
  await screen.findByRole('button', { name }, patience);
  // Inside act, so that what the effects change during these 20 ms is drawn before the test goes
  // on.
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  // Looked up again, as another element may have taken its place during the wait.
  return screen.getByRole('button', { name });
};
/**
 * The accessible name only has to begin like this; which right the person has is read from the
 * text of the button.
 */
const rowOf = (name: string) => findSettled(new RegExp(`^What ${name}`));

test('what the service refuses to people is shown as it was', async () => {
  const { takeTexts } = await share(activeBoard);
  const grant = vi.spyOn(getApi(), 'grantUsersBoards').mockRejectedValue(refusal);
  vi.spyOn(getApi(), 'removeBoardMember').mockRejectedValue(refusal);
  fireEvent.click(await rowOf('Inés'));
  await choose('Can edit');
  expect(grant).toHaveBeenCalledWith(expect.objectContaining({ permission: 'write' }));
  expect(await takeTexts()).toEqual(['Couldn’t change what they may do']);
  expect((await rowOf('Inés')).textContent).toContain('Can view');

  fireEvent.click(await rowOf('Inés'));
  await choose('Remove');
  // The menu item only brings up a question, and the button of the same name confirms it. A name
  // given as a string must match in full.
  press('Remove');
  expect(await takeTexts()).toEqual(['Couldn’t remove it']);
  await rowOf('Inés');
});

test('whoever was removed does not come back to the list when only the answer got lost', async () => {
  const { takeTexts } = await share(activeBoard);
  // The service does remove her, as its next list has Maya alone, but the request fails as if the
  // connection broke. The dialog can learn the outcome only by asking for the list again.
  vi.spyOn(getApi(), 'removeBoardMember').mockImplementation(async () => {
    vi.mocked(getApi().listBoardUsers).mockResolvedValue({ users: members.slice(0, 1) });
    throw new TypeError('Network request failed');
  });
  fireEvent.click(await rowOf('Inés'));
  await choose('Remove');
  press('Remove');
  expect(await takeTexts()).toEqual(['Couldn’t remove it']);
  const row = () => screen.queryByRole('button', { name: /^What Inés/ });
  // Her row may still stand when the message comes, until the new list is there, so its absence is
  // waited for.
  await waitFor(() => expect(row()).toBeNull(), patience);
});

test('of several changes of a right, each refused, none stays', async () => {
  const { takeTexts } = await share(activeBoard);
  // Held back, so that all three choices are made before the first of them is refused.
  const grants = holdAnswers(getApi(), 'grantUsersBoards');
  for (const right of ['Can edit', 'Can view', 'Can edit']) {
    fireEvent.click(await rowOf('Inés'));
    await choose(right);
  }
  for (const _ of [1, 2, 3]) await grants.answer(refusal);
  expect(grants.asked).toMatchObject([
    { permission: 'write' },
    { permission: 'read' },
    { permission: 'write' },
  ]);
  // Her row went from view to edit, view and edit again, and the service agreed to none of these,
  // so what counts is the right from the first list.
  expect((await rowOf('Inés')).textContent).toContain('Can view');
  expect(await takeTexts()).toHaveLength(3);
});

test('what was not sent with an invitation stays to be sent', async () => {
  await share(activeBoard);
  const invitations = holdAnswers(getApi(), 'shareBoardToEmails');
  const field = await screen.findByRole('textbox', { name: 'Email addresses' });
  const enter = async (value: string) => {
    fireEvent.change(field, { target: { value } });
    fireEvent.keyDown(field, { key: 'Enter' });
    await findSettled(`Remove ${value}`);
  };
  const chips = () =>
    screen.queryAllByRole('button', { name: /^Remove / }).map((chip) => chip.ariaLabel);
  await enter('ann@other.test');
  press('Invite');
  await enter('bo@other.test');
  fireEvent.change(field, { target: { value: 'cy@' } });
  // The request that succeeds here had only ann in it, so just that chip goes. The address of bo
  // was entered after it was sent, and "cy@" is still being typed.
  await invitations.answer({ status: 200 });
  expect([chips(), field]).toMatchObject([['Remove bo@other.test'], { value: 'cy@' }]);

  press('Invite');
  await invitations.answer({ status: 200 });
  // Text that is no address yet neither holds up the invitation of bo nor goes out with it.
  expect(field).toMatchObject({ value: 'cy@' });
  expect(invitations.asked).toMatchObject([
    { emails: ['ann@other.test'] },
    { emails: ['bo@other.test'] },
  ]);
  expect(chips()).toEqual([]);
});

test('an address is whole, though its end was not drawn before the return key', async () => {
  await share(activeBoard);
  const field = await screen.findByRole('textbox', { name: 'Email addresses' });
  const type = (value: string) => fireEvent.change(field, { target: { value } });
  // This too is a whole address, so a lost last letter would show only in the name of the chip.
  type('ann@other.co');
  const endAtOnce = () => {
    type('ann@other.com');
    fireEvent.keyDown(field, { key: 'Enter' });
  };
  // Nothing is drawn between the events of one handler.
  const { container } = render(<form onReset={endAtOnce} />);
  fireEvent.reset(container.firstElementChild ?? container);
  await findSettled('Remove ann@other.com');
});

test('who takes part is asked for again once there is a connection', async () => {
  // Set before the dialog is drawn, so that its first question already fails.
  const list = vi.spyOn(getApi(), 'listBoardUsers').mockRejectedValue(refusal);
  const { store } = await share(activeBoard);
  await screen.findByText(/^Couldn’t load who has access/, undefined, patience);
  list.mockResolvedValue({ users: members });
  const { Disconnected, Valid } = NetStatuses;
  // Two acts, so that each status is drawn: within one, the dialog might see no change at all.
  act(() => void store.dispatch(actions.ui.setNetStatus(Disconnected)));
  act(() => void store.dispatch(actions.ui.setNetStatus(Valid)));
  await rowOf('Inés');
  expect(screen.queryByText(/^Couldn’t load/)).toBeNull();
});

test.each(['board', 'folder'])(
  'who takes part in a %s is asked for again after a lost answer',
  async (kind) => {
    // Each spy fails once, after which the answers from beforeEach hold again. Unlike in the test
    // above, no change of the connection leads to the second question.
    const lost = new Error('lost');
    vi.spyOn(getApi(), 'listBoardUsers').mockRejectedValueOnce(lost);
    vi.spyOn(getApi(), 'listFolderUsers').mockRejectedValueOnce(lost);
    await share(kind === 'board' ? activeBoard : { type: 'selectedFolder', folder });
    await screen.findByText(/^Couldn’t load who has access/, undefined, patience);
    await waitFor(() => expect(screen.queryByText(/^Couldn’t load/)).toBeNull(), patience);
  },
);

test('the link allows what it did when the same people are chosen again', async () => {
  const { store, started } = await share(activeBoard);
  act(() => void store.dispatch(channel.updateBoardFields('A', { shareType: 'anon_edit' })));
  const access = async () =>
    fireEvent.click(await screen.findByRole('button', { name: 'Anyone with the link' }, patience));
  await access();
  await choose('Anyone with the link');
  // The link already lets anyone edit. Choosing the same people again must start no request, since
  // that could replace anon_edit by another right for them.
  expect(started).toEqual([]);
  await access();
  await choose('Only people you invite');
  // A single entry, so the earlier choice did not start anything late either.
  expect(started).toMatchObject([{ fields: { shareType: 'private' } }]);
});

test('addresses invited before can be chosen by the keyboard', async () => {
  // Kept under the id of the user, as one string with commas between the addresses.
  stored.open.set('me', 'ann@other.test,bo@other.test');
  await share(activeBoard);
  const field = await screen.findByRole('textbox', { name: 'Email addresses' });
  act(() => field.focus());
  await screen.findByRole('button', { name: 'ann@other.test' }, patience);
  // What was stored last comes first: one step down from the field leads to bo, the next to ann.
  fireEvent.keyDown(field, { key: 'ArrowDown' });
  // The arrows move the focus itself, so a key goes to whatever has it by then.
  const pressed = (key: string) => fireEvent.keyDown(document.activeElement ?? field, { key });
  expect(document.activeElement?.textContent).toBe('bo@other.test');
  pressed('ArrowDown');
  fireEvent.click(document.activeElement ?? field);
  await screen.findByRole('button', { name: 'Remove ann@other.test' }, patience);
  // A choice gives the focus back to the field, where the next address can be typed.
  expect(document.activeElement).toBe(field);
});

test('only members of a workspace are invited to its folders, however they are entered', async () => {
  const { takeTexts } = await share({ type: 'selectedFolder', folder });
  const invite = vi.spyOn(getApi(), 'shareFolderToEmails').mockResolvedValue({ status: 200 });
  const grant = vi.spyOn(getApi(), 'shareFolderToUsers').mockResolvedValue([]);
  const field = await screen.findByRole('textbox', { name: 'Email addresses' });
  const type = (value: string) => fireEvent.change(field, { target: { value } });
  const enter = async (value: string) => {
    type(value);
    fireEvent.keyDown(field, { key: 'Enter' });
    return takeTexts();
  };
  expect(await enter('somebody')).toEqual(['This isn’t an email address.']);
  const outside = ['Only members of the workspace can be invited to its folders.'];
  expect(await enter('ann@other.test')).toEqual(outside);
  // Here and for Inés below, the capitals differ from those in the list of members, and the person
  // is recognised all the same.
  expect(await enter('Maya@Studio.test')).toEqual([
    'That’s your own address. The folder is open to you already.',
  ]);
  expect(await enter('Ines@Studio.test')).toEqual([]);

  // Not ended with the return key, yet Invite tries it as well. Its refusal also holds back Inés,
  // whose chip is ready to be sent.
  type('ann@other.test');
  press('Invite');
  expect(await takeTexts()).toEqual(outside);
  expect(invite).not.toHaveBeenCalled();
  type('');
  press('Invite');
  expect(await takeTexts()).toEqual(['Invitation sent']);
  // The mail goes to the address as it was typed, while the right is set by the id of the member
  // found for it.
  expect(invite).toHaveBeenCalledWith({ folderId: 'F', emails: ['Ines@Studio.test'] });
  // As was chosen for them.
  expect(grant).toHaveBeenCalledWith({ folderId: 'F', userIds: ['ines'], permission: 'read' });
});

test('an invitation to a folder sets the rights of those who come, and of no other editor', async () => {
  // The folder's list has her without an address, so what is typed and her row can be matched only
  // through the members of the workspace, who have both.
  const { email: _, ...person } = ines;
  const editor = { ...person, avatarUrl: '', isCreator: false, permission: 'write' } as const;
  const list = vi.mocked(getApi().listFolderUsers);
  const { takeTexts } = await share({ type: 'selectedFolder', folder });
  const mail = vi.spyOn(getApi(), 'shareFolderToEmails').mockImplementation(async () => {
    list.mockResolvedValue([editor]);
    const news = { userId: 'ines', folderId: 'F', permission: 'write' };
    // The news arrives before the request is answered, so the dialog hears of her as an editor
    // while her invitation is still on its way.
    EventBus.default.emit(EventNames.UPDATE_USER_FOLDER, news);
    return { status: 200 };
  });
  // An answer with her id in it counts as a failure, an empty one as success.
  const grant = vi.spyOn(getApi(), 'shareFolderToUsers').mockResolvedValueOnce(['ines']);
  grant.mockResolvedValue([]);
  const field = await screen.findByRole('textbox', { name: 'Email addresses' });
  const enter = async () => {
    fireEvent.change(field, { target: { value: ines.email } });
    fireEvent.keyDown(field, { key: 'Enter' });
    await findSettled('Remove Inés');
  };
  await enter();
  press('Invite');
  expect(await takeTexts()).toEqual(['Couldn’t send the invitation']);
  await rowOf('Inés');
  // Her chip outlived the failure. Though her row says editor by now, she became one through this
  // very invitation, so her right is set once more.
  press('Invite');
  expect(await takeTexts()).toEqual(['Invitation sent']);
  expect(grant).toHaveBeenCalledTimes(2);

  // This time she was an editor before being invited. The mail goes out, but no right is set, as
  // that could take away what she has.
  await enter();
  press('Invite');
  expect(await takeTexts()).toEqual(['Invitation sent']);
  // Three mails for three presses, and two grants, for the first two of them.
  expect([mail.mock.calls.length, grant.mock.calls.length]).toEqual([3, 2]);
});

test('who may only look at a board reads why they can’t invite others', async () => {
  const { takeTexts } = await share(activeBoard);
  // The store has the user as the owner of the board, so this status is the one sign that they may
  // not invite.
  const forbidden = new ApiError('', { status: 403 });
  vi.spyOn(getApi(), 'shareBoardToEmails').mockRejectedValue(forbidden);
  const field = await screen.findByRole('textbox', { name: 'Email addresses' });
  fireEvent.change(field, { target: { value: 'ann@other.test' } });
  fireEvent.keyDown(field, { key: 'Enter' });
  await findSettled('Remove ann@other.test');
  press('Invite');
  expect(await takeTexts()).toEqual(['Only people who can edit it can invite others.']);
});

test.each(['board', 'folder'])(
  'whoever comes to a %s meanwhile stands in its dialog, until they leave',
  async (kind) => {
    const isBoard = kind === 'board';
    // Without her, so that the news below is about somebody new to the dialog.
    vi.mocked(getApi().listBoardUsers).mockResolvedValue({ users: [] });
    await share(isBoard ? activeBoard : { type: 'selectedFolder', folder });
    const list = isBoard ? getApi().listBoardUsers : getApi().listFolderUsers;
    // The first question has to be asked before the answers change, or she would be listed from
    // the start.
    await waitFor(() => expect(list).toHaveBeenCalled());
    const { email: _, ...person } = ines;
    const member = { ...person, avatarUrl: '', isCreator: false, permission: 'write' } as const;
    vi.mocked(getApi().listFolderUsers).mockResolvedValue([member]);
    vi.mocked(getApi().listBoardUsers).mockResolvedValue({ users: [{ ...ines, ...member }] });
    const tell = (permission: string) => {
      const news = { userId: 'ines', permission };
      const { UPDATE_USER_BOARD, UPDATE_USER_FOLDER } = EventNames;
      act(() => {
        if (isBoard) EventBus.default.emit(UPDATE_USER_BOARD, { ...news, boardId: 'A' });
        else EventBus.default.emit(UPDATE_USER_FOLDER, { ...news, folderId: 'F' });
      });
    };
    // The news has only her id and right. Her name comes with the list, which is asked for again
    // because of it.
    tell('write');
    expect((await rowOf('Inés')).textContent).toContain('Can edit');
    tell('none');
    // Looked for without waiting: leaving needs no answer from the service, whose list would still
    // name her.
    expect(screen.queryByRole('button', { name: /^What Inés/ })).toBeNull();
  },
);

test('the dialog of a folder closes once that is closed to the user', async () => {
  const { store, onRequestClose } = await share({ type: 'selectedFolder', folder });
  await screen.findByRole('dialog', { name: 'Share “Clients”' }, patience);
  act(() => void store.dispatch(channel.deleteChannels(['F'])));
  // Expected at once, since act has already run the effect that asks for the dialog to be closed.
  expect(onRequestClose).toHaveBeenCalled();
});

test('an address waits for the members of the workspace without being in the way', async () => {
  // Until this is answered, nobody can tell whether an address belongs to a member.
  const members = holdAnswers(getApi(), 'listUsers');
  const { takeTexts } = await share({ type: 'selectedFolder', folder });
  const field = await screen.findByRole('textbox', { name: 'Email addresses' });
  for (const value of [ines.email, 'ann@other.test']) {
    fireEvent.change(field, { target: { value } });
    fireEvent.keyDown(field, { key: 'Enter' });
    // The field is free again at once, so the second address can be typed while the first is still
    // in doubt.
    expect(field).toMatchObject({ value: '' });
  }
  await members.answer({ users: [me, ines] });
  await screen.findByRole('button', { name: `Remove ${ines.displayName}` }, patience);
  // Inés turned out to be a member and became a chip. The other address comes back to the field to
  // be corrected, with the one message that is expected.
  expect(field).toMatchObject({ value: 'ann@other.test' });
  expect(await takeTexts()).toHaveLength(1);
});

test('a board is named once before it is shared, unless the user goes elsewhere', async () => {
  const { store, started, onRequestClose } = await share(activeBoard, '');
  await screen.findByRole('dialog', { name: 'Name the canvas first' });
  // Showing or hiding the home view counts as going elsewhere, whichever of the two it is here.
  act(() => void store.dispatch(actions.ui.setHomeVisible(!store.getState().ui.homeVisible)));
  expect(onRequestClose).toHaveBeenCalled();
  // Leaving is no refusal: nothing is stored, so the user will be asked for a name again next
  // time.
  expect(stored.open.has('user_canvas_skip_rename_board_ids')).toBe(false);

  // The naming dialog is still drawn, as the spy closed nothing. Pressing this is what stores the
  // id of the board.
  press('Not now');
  await screen.findByRole('dialog', { name: 'Share “Untitled”' });
  await waitFor(() => expect(stored.open.get('user_canvas_skip_rename_board_ids')).toBe('A'));
  // Going on without a name sends no request to rename the board.
  expect(started).toEqual([]);
});

test('who is invited from outside a workspace does not read the name of their own', async () => {
  const { store } = await share(activeBoard);
  // The store knows only team.1, called Studio, so the workspace of this board has to be described
  // without a name.
  const place = { teamId: 'team.9', shareType: 'team_view' } as const;
  act(() => void store.dispatch(channel.updateBoardFields('A', place)));
  await screen.findByText('Everyone in the owner’s workspace', {}, patience);
  // The capital matters: an address at studio.test would not be taken for the name.
  expect(screen.queryByText(/Studio/)).toBeNull();
});

test('a link from the list of all folders leads to the canvas as well', async () => {
  // No dialog is needed here, only a store in which the list of all folders is active in place of
  // a folder.
  const { store } = await atWork(
    auth.setAuthDone(signedIn),
    channel.setActiveBoard(board),
    channel.setActiveChannelId('all_folders'),
  );
  const link = boardLink(store);
  // The list of all folders does not appear in the link; the board is placed under
  // smart.PRIVATE_BOARDS, from where its id can be read back.
  expect(link).toContain('/smart.PRIVATE_BOARDS/A/');
  expect(parseAccessibleLink(link)).toBe('A');
});
