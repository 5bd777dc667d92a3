import type { ReactNode } from 'react';
import type { BoardInfo, ThreadAnnotation } from '#core';
import type { ModalAlertProps } from './alert-props';

/** All pages of the phone by their keys, with what they are opened with. */
export interface PageProps {
  OtherLoginPage: { showBack: boolean };
  EmailLoginPage: object;
  /** The board of the link that started the application, or none. */
  HomePage: { boardId?: string };
  JoinBoardPage: object;
  ScanPage: object;
  AboutPlimPage: object;
  /** `isShared` for a board that was opened by a code or link, not from a channel. */
  CanvasPage: { isShared?: boolean };
  AllCommentPage: { setPendingSelectedThread(thread: ThreadAnnotation): void };
  DebugPage: object;
  FetchHistoryPage: object;
  SelfInfoPage: object;
  SimpleObjectAlert: { data: object };
  MoreActionPage: object;
  ModalAlert: ModalAlertProps;
  OpenBoardAlert: { board: BoardInfo; byQRCode?: boolean };
  /** The canvas page hears what the user does in the sheet, if it has opened it. */
  CommentThreadPage: { setCommentState?: (state: 'EDIT' | 'REPLY') => void };
}

export type PageKey = keyof PageProps;

export interface RouteConfig<Key extends string = string> {
  readonly key: Key;
  /** Where the page stands; without one it is a scene of the signed-in user. */
  readonly type?: 'tab' | 'alert' | 'modal' | 'login' | 'login&&scene' | 'scene';
  /** Whether a swipe from the left edge closes the page; it does unless told. */
  readonly gestureEnabled?: boolean;
  /** For an alert beside which the page below it stays in use. */
  readonly isBesidePage?: boolean;
  readonly clone?: boolean;
  readonly title?: string;
}

export interface PageRecord {
  readonly routeConfig: RouteConfig;
  readonly component: (props: never) => ReactNode;
}

/** What every page's module exports. */
export const page = <Key extends PageKey>(
  routeConfig: RouteConfig<Key>,
  component: (props: PageProps[Key]) => ReactNode,
): PageRecord => ({ routeConfig, component });
