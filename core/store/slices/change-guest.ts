/*
 * Copies a guest message and writes the changed fields into the copy. A table pairs each guest
 * field with the setter it goes through; changeGuest clones first, then walks that table and
 * passes on the fields that have a value.
 */
import type * as pb from '#protocol';
import type { GuestChanges, GuestFields } from '../actions';

/**
 * Mapping over GuestFields makes the compiler demand a setter here for every field that is added
 * there.
 */
const guestSetters: {
  [Field in keyof GuestFields]: (guest: pb.Guest, value: GuestFields[Field]) => void;
} = {
  channelId: (guest, value) => guest.setChannelId(value),
  boardId: (guest, value) => guest.setBoardId(value),
  pageId: (guest, value) => guest.setPageId(value),
  guestAction: (guest, value) => guest.setGuestAction(value),
  centerX: (guest, value) => guest.setRegionCenterX(value),
  centerY: (guest, value) => guest.setRegionCenterY(value),
  zoomScale: (guest, value) => guest.setZoomScale(value),
  viewportPageId: (guest, value) => guest.setViewportPageId(value),
  viewportLeft: (guest, value) => guest.setViewportLeft(value),
  viewportTop: (guest, value) => guest.setViewportTop(value),
  viewportRight: (guest, value) => guest.setViewportRight(value),
  viewportBottom: (guest, value) => guest.setViewportBottom(value),
  permission: (guest, value) => guest.setPermission(value),
  meetingId: (guest, value) => guest.setMeetingId(value),
};

function setGuestField<Field extends keyof GuestFields>(
  guest: pb.Guest,
  field: Field,
  value: GuestFields[Field] | undefined,
): void {
  // Only undefined means unchanged, so 0, false and an empty string are still written.
  if (value !== undefined) guestSetters[field](guest, value);
}

/** A new message: whoever holds the old one still sees the guest as it was. */
export function changeGuest(guest: pb.Guest, changes: GuestChanges): pb.Guest {
  const changed = guest.clone();
  for (const field of Object.keys(guestSetters) as (keyof GuestFields)[]) {
    setGuestField(changed, field, changes[field]);
  }
  return changed;
}
