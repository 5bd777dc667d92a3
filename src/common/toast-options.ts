import type { ReactNode } from 'react';
import type { Avatar } from '#core';

/** What a toast shows and does. Whoever wants one emits "ui:show_toast" with it. */
export interface ToastOptions {
  /** A toast takes the place of the one shown under the same key; plain notices share one. */
  key?: string;
  /** A replacement is dropped when there is nothing to replace. */
  mode?: 'replace';
  text?: string;
  /** What follows from it; toasts of one line leave it out. */
  subText?: string;
  /** A person whom the toast is about, named before the text. */
  avatar?: Pick<Avatar, 'color' | 'avatarUrl' | 'initials' | 'displayName'>;
  withForbid?: boolean;
  withCheck?: boolean;
  /** Shows how much of `countDown` is left. */
  withCountDownCircle?: boolean;
  /** Milliseconds until the toast leaves by itself: 3000 unless told. */
  countDown?: number;
  /** `false` keeps the toast until it is answered or hidden. */
  autoHide?: boolean;
  /** Toasts end with the sign-in, unless they give back to users what they have made. */
  outlivesSignIn?: boolean;
  positiveText?: string;
  positiveCallback?: () => void;
  negativeText?: string;
  negativeCallback?: () => void;
  isDestructive?: boolean;
  /** Ignored beside an action. */
  withClose?: boolean;
  /** Called when the time of a count-down circle has run out. */
  countDownCallback?: () => void;
  /** Drawn under the text. */
  bottomNode?: ReactNode;
}

declare module '#core' {
  interface BusEvents {
    'ui:show_toast': [options: ToastOptions];
  }
}
