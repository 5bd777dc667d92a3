import { nativeModule } from './lookup';

export interface CanvasGuest {
  readonly userId: string;
  readonly guestId: string;
  readonly avatarUrl: string;
  readonly displayName: string;
  readonly guestAction: number;
  readonly avatarColor: string;
  readonly pageId: string;
}

/** The guest list inside the canvas. */
export interface GuestsModule {
  /** Android hosts take the bare list as JSON text. */
  update(guests: { readonly items: readonly CanvasGuest[] } | string): void;
  updateMyGuestId(guestId: string): void;
  deleteGuest(guestId: string): void;
}

export const guestsModule = nativeModule('GuestsModule');
