import type { Dispatch } from 'redux';
import * as vocabulary from '../vocabulary';
import type { ActionsOf } from './action';
import { annotation } from './annotation';
import { auth } from './auth';
import { channel } from './channel';
import { comment } from './comment';
import { quill } from './quill';
import { source } from './source';
import { sticker } from './sticker';
import { team } from './team';
import { thread } from './thread';
import { trigger } from './trigger';
import { ui } from './ui';

export type { Action } from './action';
export type { ConnectedApp } from './auth';
export type { ActionCallback, ActionCallbackResult, ActionFailure } from './callback';
export type { UserChange, ViewAction } from './changes';
export type {
  AskedPlace,
  BoardChanges,
  MayOpen,
  NewBoard,
  NewBoardOptions,
} from './channel/board-work';
export type { DelayedTask } from './channel/boards';
export type { ChannelChanges } from './channel/folders';
export type { FramePlace, FrameRef, FrameToAdd } from './quill/frames';
export type { CanvasConfig, CanvasMode, Viewport } from './quill/tools';
export type { StickersRead } from './sticker';
export type { GuestChanges, GuestFields } from './team';
export type { ThreadCommentRequest } from './thread';
export type { FolderChanges } from './trigger';
export type {
  DriveAuthCallback,
  NameFolderCallback,
  NameFolderRequest,
  PublicTemplateTags,
} from './ui/dialogs';
export type { LandingInfo } from './ui/home';
export type { SafeArea } from './ui/settings';

/** The creators of all actions, by the slice that the plain ones among them change. */
export const actionGroups = {
  annotation,
  auth,
  channel,
  comment,
  quill,
  source,
  sticker,
  team,
  thread,
  trigger,
  ui,
} as const;

type Groups = typeof actionGroups;

/** Every action there is; its `type` tells the payload. */
export type AppAction = { [Name in keyof Groups]: ActionsOf<Groups[Name]> }[keyof Groups];

export type AppDispatch = Dispatch<AppAction>;

type ActionsByType = { [Made in AppAction as Made['type']]: Made };

export type ActionOf<Type extends AppAction['type']> = ActionsByType[Type];

const mapDispatchToProps = (dispatch: AppDispatch) => ({ dispatch });

/** Every creator of an action, and the words in which actions and state speak. */
export const actions = { ...vocabulary, ...actionGroups, mapDispatchToProps } as const;
