/*
 * Checks how the message builders choose among several actions or events given at once, and how
 * composer events get their numbers. The composer tests share one counter that lives in the
 * module, so the order of the tests matters.
 */
import { expect, it } from 'vitest';
import * as pb from '#protocol';
import { makeChannelEvent } from './channel-event';
import { makeComposerEvent, updateComposerEvent } from './composer-event';
import { makeGuestEvent } from './guest-event';
import { makePlimMessage } from './plim-message';

it('numbers composer events that bring no number of their own', () => {
  const ids = [{}, { messageId: 500 }, { messageId: 0 }, {}].map((options) =>
    makeComposerEvent(options).getMessageId(),
  );
  // The counter must still stand at 1 here, so this test has to run before others that build
  // unnumbered composer events. 500 is taken as given and uses up no number; 0 counts as missing
  // and gets 2.
  expect(ids).toEqual([1, 500, 2, 3]);
});

it('holds one action, the first in rank', () => {
  const composer = makeComposerEvent({
    requestPages: new pb.RequestPages(),
    setPageOrder: new pb.SetPageOrder(),
    undo: new pb.Undo(),
  });
  // `setPageOrder` is set after the other two and so replaces them; the later setters, given
  // undefined, leave it in place.
  expect(composer.getActionCase()).toBe(pb.ComposerEvent.ActionCase.SET_PAGE_ORDER);
  expect(makeComposerEvent({}).getActionCase()).toBe(pb.ComposerEvent.ActionCase.ACTION_NOT_SET);

  const guest = makeGuestEvent({
    setGuestFolder: new pb.SetGuestFolder(),
    setGuestBoard: new pb.SetGuestBoard(),
  });
  expect(guest.getActionCase()).toBe(pb.GuestEvent.ActionCase.SET_GUEST_BOARD);

  const channel = makeChannelEvent('c', {
    deleteBoards: new pb.ChannelEvent.DeleteBoards(),
    addBoards: new pb.ChannelEvent.AddBoards(),
  });
  expect(channel.getActionCase()).toBe(pb.ChannelEvent.ActionCase.ADD_BOARDS);

  const envelope = makePlimMessage({ guestEvent: guest, composerEvent: composer }, ['a']);
  expect(envelope.getComposerEvent()).toBe(composer);
  expect(envelope.hasGuestEvent()).toBe(false);
  expect(envelope.getRecipientsList()).toEqual(['a']);
});

it('moves an event to another page where its action names one', () => {
  const order = new pb.SetPageOrder();
  expect(updateComposerEvent(makeComposerEvent({ setPageOrder: order }), 'p2')).toBe(order);
  expect(order.getPageId()).toBe('p2');
  const request = makeComposerEvent({ requestPages: new pb.RequestPages() });
  // Requests for pages are not among the actions looked up, so there is nothing to move.
  expect(updateComposerEvent(request, 'p2')).toBeUndefined();
});
