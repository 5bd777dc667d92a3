import * as pb from '#protocol';
import { genOfflineUUID } from '../../api/sources/identifiers';
import { makeGuestEvent } from '../../model/messages/guest-event';
import { makePlimMessage } from '../../model/messages/plim-message';
import { LiveConnection } from './live-connection';

/** Lets a session run without the service: its only event is a welcome to the user alone. */
export class MockedSocket extends LiveConnection {
  setupSocket(): void {}

  send(): void {}

  close(): void {}

  mockWelcomeEvent(userId: string, displayName: string): void {
    const guestId = genOfflineUUID();
    const welcome = new pb.Welcome().setGuestId(guestId);
    welcome.addGuests().setGuestId(guestId).setUserId(userId).setDisplayName(displayName);
    this.emitter.emitPlimMessage(makePlimMessage({ guestEvent: makeGuestEvent({ welcome }) }));
  }
}
