export { makeChannelEvent } from './channel-event';
export { makeComposerEvent, nextMessageId, updateComposerEvent } from './composer-event';
export { makeGuestEvent } from './guest-event';
export { makePlimMessage } from './plim-message';
