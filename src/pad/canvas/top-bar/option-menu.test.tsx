/*
 * Draws OptionMenu alone over a prepared store and checks what has to survive a change of place: a
 * half-written invitation, the way out of a presentation, and the way into somebody else's.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { createRef } from 'react';
import { Dimensions } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, getApi, IdleBoard, NetStatuses } from '#core';
import { Guest } from '#protocol';
import { atWork } from '../../testing/at-work';
import { OptionMenu } from './option-menu';

// Without this the replaced Dimensions and listUsers of the first test would reach the later ones.
afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

test('an invitation outlives the button that began it, as in a window made narrow', async () => {
  // The same size as in the store, so that code which asks the platform agrees with code which
  // reads the state.
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 1000, height: 800, scale: 1, fontScale: 1 });
  // A promise that never settles keeps an answer from changing the dialog halfway through the
  // test.
  vi.spyOn(getApi(), 'listUsers').mockReturnValue(new Promise<never>(() => {}));
  const { ui, channel } = actions;
  const { store, draw } = await atWork(
    ui.setWindowSize(1000, 800),
    channel.setActiveBoard({ ...IdleBoard, boardId: 'A', boardName: 'Plans' }),
  );
  draw(<OptionMenu isMirrored={false} presentingMarkRef={createRef()} />);
  fireEvent.click(screen.getByRole('button', { name: 'Invite' }));
  const field = await screen.findByRole('textbox', { name: 'Email addresses' });
  fireEvent.change(field, { target: { value: 'ines@' } });

  // The buttons go at this width, but the dialog is drawn outside their group and keeps what was
  // typed.
  act(() => void store.dispatch(ui.setWindowSize(400, 800)));
  expect(screen.queryByRole('button', { name: 'Settings and feedback' })).toBeNull();
  expect(screen.getByRole('textbox')).toHaveProperty('value', 'ines@');
});

// A deleted board rules out starting or joining, so the button can come from presentationOn alone.
test('a presentation can be left on a canvas in the trash, too', async () => {
  const { ui, channel } = actions;
  const { draw } = await atWork(
    ui.setWindowSize(1000, 800),
    ui.setNetStatus(NetStatuses.Valid),
    channel.setActiveBoard({ ...IdleBoard, boardId: 'A', isDeleted: true }),
    ui.setPresentationOn(true),
  );
  draw(<OptionMenu isMirrored={false} presentingMarkRef={createRef()} />);
  screen.getByRole('button', { name: 'Exit' });
});

test('who follows the presenter already joins by the menu, too', async () => {
  const { ui, channel, team } = actions;
  const guest = (guestId: string) => new Guest().setGuestId(guestId).setBoardId('A');
  const { store, draw } = await atWork(
    ui.setWindowSize(1000, 800),
    ui.setNetStatus(NetStatuses.Valid),
    channel.setActiveBoard({ ...IdleBoard, boardId: 'A' }),
    team.setGuests([guest('me'), guest('ada')], 'me'),
    team.setFollowedGuestId('ada'),
    team.setPresentationIds(['ada']),
  );
  // PresentationWork, which would join a followed presenter by itself, is not drawn, so
  // presentationOn has to come from the click.
  draw(<OptionMenu isMirrored={false} presentingMarkRef={createRef()} />);
  fireEvent.click(screen.getByRole('button', { name: 'Presenting now' }));
  fireEvent.click(await screen.findByRole('menuitem', { name: 'Join' }));
  expect(store.getState()).toMatchObject({
    ui: { presentationOn: true },
    team: { followGuestId: 'ada' },
  });
});
