import * as pb from '#protocol';
import { EventEmitter } from '../../base/events/event-emitter';
import { actionTable, type EventsOf, findEvent } from './action-table';
import { composerEvents } from './board-events';
import {
  channelEvents,
  controlEvents,
  folderEvents,
  guestEvents,
  teamEvents,
  userEvents,
} from './session-events';

const liveEvents = actionTable(
  pb.PlimMessage,
  {
    composerEvent: composerEvents,
    channelEvent: channelEvents,
    guestEvent: guestEvents,
    controlEvent: controlEvents,
    folderEvent: folderEvents,
    userEvent: userEvents,
    teamEvent: teamEvents,
  },
  'PlimMessage',
);

/** The vocabulary of the live session: every event with what its listeners are given. */
export type LiveEvents = EventsOf<typeof liveEvents> & {
  /** Comes before the event that a row of the table names. */
  composer_event: [event: pb.ComposerEvent, envelope: pb.PlimMessage];
  close: [event: CloseEvent];
  ws_error: [event: Event];
};

/** Turns each envelope of the socket into one named event, so that no listener opens envelopes. */
export class PlimMessageEmitter extends EventEmitter<LiveEvents> {
  /** An error of a listener is the caller's, and ends the round. */
  emitPlimMessage(envelope: pb.PlimMessage): void {
    const composerEvent = envelope.getComposerEvent();
    if (composerEvent) this.emit('composer_event', composerEvent, envelope);
    const found = findEvent(liveEvents, envelope, envelope);
    if (!found) return;
    const values = found.values as LiveEvents[keyof LiveEvents];
    this.emit(found.name as keyof LiveEvents, ...values);
  }
}
