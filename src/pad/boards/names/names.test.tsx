/*
 * Drives the two naming dialogs and the folder handler against a store from atWork, with the calls
 * to the service replaced by spies. The tests type and press as a user would, then compare the
 * toasts and the store. They centre on answers that fail, get lost or arrive out of step with the
 * live session, which is played by dispatching channel actions directly.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { holdAnswers } from '#common/testing/held-answers';
import {
  ApiError,
  actions,
  type ChannelInfo,
  getApi,
  getChannel,
  IdleBoard,
  mockTeam,
} from '#core';
import { atWork } from '../../testing/at-work';
import { NameBoardModal } from './name-board-modal';
import { useNameFolderHandler } from './name-folder';
import { NameFolderModal } from './name-folder-modal';

const { channel, team, ui } = actions;

// The spies sit on api objects that the tests share, and a dialog left mounted would make the
// queries for a textbox or a button ambiguous.
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

/**
 * Replaces the whole text at once. The query throws unless exactly one textbox is there, so it
 * also checks that a dialog is open.
 */
const type = (text: string) =>
  fireEvent.change(screen.getByRole('textbox'), { target: { value: text } });
const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

/**
 * The folder that the store knows beforehand. Its isCreator matters in the test of the lost
 * answer, where a listed folder counts as made just if the user is its creator.
 */
const plans: ChannelInfo = { channelId: 'F', name: 'Plans', type: 'folder', isCreator: true };

test('a board is renamed, although the dialog forgets it as it closes', async () => {
  const { store, started, draw, takeTexts, work } = await atWork();
  draw(<NameBoardModal />);
  const template = {
    ...IdleBoard,
    boardId: 't',
    boardName: 'Week',
    boardType: 'template',
  } as const;
  act(() => void store.dispatch(ui.setNameBoardModal(true, template)));
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('Week');
  type('  Month ');
  // With a failure, the toast shows that the type of the board was still known after closing: it
  // speaks of a template.
  work.outcome = { errMsg: 'failed' };
  press('Done');
  // The record is empty, yet the line after this finds the full board and the trimmed name in the
  // started work.
  expect(store.getState().ui.nameBoardModalInfo).toEqual({ visible: false, board: undefined });
  expect(started).toMatchObject([{ board: template, name: 'Month' }]);
  expect(await takeTexts()).toEqual(['Couldn’t rename the template']);
});

test('a folder opens to those of the workspace that were chosen for it, and to no others', async () => {
  const workspace = { ...mockTeam, teamId: 'team.1', name: 'Studio', isWorkspace: true };
  const { store, draw, takeTexts } = await atWork(
    team.setTeams([workspace]),
    team.setActiveTeamId('team.1'),
  );
  // The folder gets into the store before the answer does, without isCreator and teamId. So
  // createFolder has to complete an existing entry and not just add one.
  const createFolder = vi.spyOn(getApi(), 'createFolder').mockImplementation(async (folder) => {
    // The live session is faster, and knows less.
    store.dispatch(channel.addChannels([{ channelId: 'F', name: 'Secrets', type: 'team_folder' }]));
    return { ...plans, name: folder.folderName };
  });
  draw(<NameFolderModal />);
  const open = () =>
    act(() => void store.dispatch(ui.setNameFolderModal(true, { type: 'create' })));
  open();
  press('Everyone in Studio can edit');
  fireEvent.click(await screen.findByRole('menuitem', { name: 'Only people you invite' }));
  type(' Secrets ');
  press('Done');
  expect(createFolder).toHaveBeenCalledWith({
    folderName: 'Secrets',
    teamId: 'team.1',
    shareType: 'private',
  });
  expect(await takeTexts()).toEqual(['Folder “Secrets” created']);
  // The match is against a list of one, so a second entry with the same id would fail here, as
  // would one that lacks what the answer added.
  const made = store.getState().channel.channels.filter(({ channelId }) => channelId === 'F');
  expect(made).toMatchObject([{ name: 'Secrets', isCreator: true, teamId: 'team.1' }]);

  open();
  // This press is a check as well: the button is found by its text, so the permission must have
  // gone back from private to the usual one.
  press('Everyone in Studio can edit');
  createFolder.mockRejectedValue(new Error('refused'));
  type('More');
  press('Done');
  expect(await takeTexts()).toEqual(['Couldn’t create the folder “More”']);
});

test('a folder that the service lists after all has not failed, though the answer got lost', async () => {
  const { store, draw, takeTexts } = await atWork(channel.setChannels([plans], 'F'));
  // Stands for a request whose answer never arrived, which leaves open whether the folder was
  // made.
  vi.spyOn(getApi(), 'createFolder').mockRejectedValue(new TypeError('Failed to fetch'));
  const listFolders = vi.spyOn(getApi('plim'), 'listFolders');
  draw(<NameFolderModal />);
  const tellOf = async (folders: ChannelInfo[]) => {
    listFolders.mockResolvedValue({ folders });
    act(() => void store.dispatch(ui.setNameFolderModal(true, { type: 'create' })));
    type('Plans');
    press('Done');
    return takeTexts();
  };
  // The listed folder has the right name, but its id F was in the store before the request, so it
  // can't be the new one.
  expect(await tellOf([plans])).toEqual(['Couldn’t create the folder “Plans”']);
  const made = { ...plans, channelId: 'G' };
  // G has the same name and creator and wasn't known before, so it is taken for the folder that
  // was made, and it lands in the store.
  expect(await tellOf([plans, made])).toEqual(['Folder “Plans” created']);
  expect(getChannel(store.getState(), 'G')).toMatchObject({ name: 'Plans' });
});

test('a folder keeps its name until the service has taken another', async () => {
  const { store, draw, takeTexts } = await atWork(channel.setChannels([plans], 'F'));
  const renameFolder = vi.spyOn(getApi(), 'renameFolder');
  // A clear refusal: the name in the store must stay, and the toast speaks of the old one.
  renameFolder.mockRejectedValue(new ApiError('refused', { status: 403 }));
  const onNamed = vi.fn();
  draw(<NameFolderModal />);
  const rename = async () => {
    const request = { type: 'update', channel: plans } as const;
    act(() => void store.dispatch(ui.setNameFolderModal(true, request, onNamed)));
    type('Ideas');
    press('Done');
    const texts = await takeTexts();
    // The name in the store comes first, then the toasts; a result of one item therefore means
    // that no toast was shown.
    return [getChannel(store.getState(), 'F')?.name, ...texts];
  };
  expect(await rename()).toEqual(['Plans', 'Couldn’t rename “Plans”']);
  // The callback was told of Ideas although the service refused it, since it runs before the
  // outcome is known.
  expect(onNamed).toHaveBeenCalledWith(expect.objectContaining({ channel: plans }), 'Ideas');
  // The live session reports the new name and then the answer gets lost. As the store has gone
  // from Plans to Ideas, the rename counts as done and no error is shown.
  renameFolder.mockImplementationOnce(async ({ folderName }) => {
    store.dispatch(channel.updateChannel({ channelId: 'F', name: folderName }));
    throw new TypeError('lost');
  });
  expect(await rename()).toEqual(['Ideas']);
  // Puts the old name back; otherwise the store would hold Ideas already and the last step would
  // prove nothing.
  store.dispatch(channel.updateChannel(plans));
  renameFolder.mockResolvedValue({ status: 200 });
  expect(await rename()).toEqual(['Ideas']);
});

test.each([
  { what: 'nobody else', heard: undefined, name: 'Second' },
  { what: 'another device', heard: 'Third', name: 'Third' },
])('of names given quickly, the last one stays: $what renames it, too', async ({ heard, name }) => {
  const { store, use, takeTexts } = await atWork(channel.setChannels([plans], 'F'));
  // Answers are held until the test gives them, so it decides what happens between a request and
  // its answer.
  const renaming = holdAnswers(getApi(), 'renameFolder');
  const give = use(useNameFolderHandler);
  for (const given of ['First', 'Second']) {
    // The promise isn't awaited, and a rejection without a handler would be reported as an error
    // of the run.
    give({ type: 'update', channel: plans }, given, 'private').catch(() => {});
  }
  await takeTexts();
  // Both names were given, but the second request waits for its turn until the first is answered.
  expect(renaming.asked).toEqual([{ folderId: 'F', folderName: 'First' }]);
  await renaming.answer({ status: 200 });
  await takeTexts();
  // By now the second rename is under way and has noted First as the name before it. If Third is
  // heard of here, the store no longer holds First when the answer comes, so Second isn't written
  // over it.
  if (heard) store.dispatch(channel.updateChannel({ channelId: 'F', name: heard }));
  await renaming.answer({ status: 200 });
  expect(renaming.asked).toHaveLength(2);
  expect(getChannel(store.getState(), 'F')?.name).toBe(name);
});
