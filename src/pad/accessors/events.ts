import type { BoardInfo, LFile, NetDrive } from '#core';
import { toastEventNames } from '../kit';

/** The events of the tablet's interface on the event bus. */
export const PadEventNames = {
  ...toastEventNames,
  SWITCH_TO_LAST_TOOL: 'ui:switch_to_last_tool',
  CANVAS_IS_DRAWING: 'ui:canvas_is_drawing',
  SHARED_CODE_REQUEST: 'top_bar:shared_code_request_time',
  TOOLBAR_TOUCH_START: 'toolbar:toolbar_touch_start',
  ZOOM_COMMAND_EVENT: 'bottom_bar:execute_zoom_command',
  SHOW_ACTIVE_FRAME: 'canvas:show_active_frame',
  SHORTCUT_SHAPE_EVENT: 'shortcut:use_shape',
  IMPORT_IMAGE_DONE: 'import_image_done',
  IMPORT_IMAGE_BROKEN: 'import_image_broken',
  FL_ADD_IMAGE: 'fl:add_image',
  FL_ADD_PDF: 'fl:add_pdf',
  FF_OPEN_FILE: 'ff:open_file',
  FF_ON_APP_AUTHED: 'ff:app_authed',
  PAD_ADD_PDF: 'pad:add_pdf',
  /** Sent by the native sign-in browser on its own emitter, not on the bus. */
  SAFARI_VIEW_CONTROLLER_DID_FINISH: 'native:safariViewControllerDidFinish',
  DELETE_BOARDS: 'delete_boards',
  RESET_TIP: 'reset_tip',
  SHOW_TIP: 'show_tip',
  HIDE_TIP: 'hide_tip',
} as const;

/** A scale counts for more than a command. */
export interface ZoomCommand {
  zoomScale?: number;
  zoomCommand?: 'zoom_to_default' | 'zoom_to_fit' | 'zoom_to_overview';
  animated?: boolean;
}

declare module '#core' {
  interface BusEvents {
    [PadEventNames.SWITCH_TO_LAST_TOOL]: [];
    [PadEventNames.CANVAS_IS_DRAWING]: [isDrawing: boolean];
    /** With hyphens, as people read it, and the board for which it was asked. */
    [PadEventNames.SHARED_CODE_REQUEST]: [joinCode: string, boardId: string];
    [PadEventNames.TOOLBAR_TOUCH_START]: [];
    [PadEventNames.ZOOM_COMMAND_EVENT]: [command: ZoomCommand];
    /** As soon as its page is there. */
    [PadEventNames.SHOW_ACTIVE_FRAME]: [];
    [PadEventNames.SHORTCUT_SHAPE_EVENT]: [];
    [PadEventNames.IMPORT_IMAGE_DONE]: [image: { id: string; path: string }];
    [PadEventNames.IMPORT_IMAGE_BROKEN]: [image: { text: string; id: string }];
    [PadEventNames.FL_ADD_IMAGE]: [file: LFile];
    [PadEventNames.FL_ADD_PDF]: [file: LFile];
    [PadEventNames.FF_OPEN_FILE]: [file: NetDrive.RFile];
    [PadEventNames.PAD_ADD_PDF]: [file: LFile];
    [PadEventNames.DELETE_BOARDS]: [boards: BoardInfo[]];
    [PadEventNames.RESET_TIP]: [];
    [PadEventNames.SHOW_TIP]: [tip: { type: string }];
    /** What it tells of is over. It counts as read only if the user has closed it. */
    [PadEventNames.HIDE_TIP]: [tip: { type: string }];
  }
}
