/*
 * Reports on presentations, sharing, casting and dropped files. The presentation reporter is the
 * only one with state: it remembers an id between two calls. The others translate what they are
 * given into the names that the events use and pass it to `report`.
 */
import { uuidv4 } from '../../../base/random';
import type { BoardShareTypes } from '../../../model/boards/sharing';
import type { ShareEventAction } from '../event-values';
import { actionReporter, report } from './report';

interface PresentedBoard {
  boardId: string;
  pageCount?: number;
}

class PresentationReporter {
  /** Ties the end of a presentation to its start. */
  private uuid = '';

  /**
   * An arrow function held in a field keeps its `this`, so it can be handed on as a bare callback.
   */
  readonly presentationStart = (board: PresentedBoard): void => {
    // The id must be set before `report` reads it. Another start replaces it, and later ends then
    // belong to the newer presentation.
    this.uuid = uuidv4();
    this.report('PRESENTATION_START', board);
  };

  /**
   * Before the first start there is nothing to tie an end to, so nothing is sent.
   */
  readonly presentationEnd = (board: PresentedBoard): void => {
    if (this.uuid) this.report('PRESENTATION_END', board);
  };

  private report(action: string, { boardId, pageCount }: PresentedBoard): void {
    report('Presentation', { action, uuid: this.uuid, pageCount, boardId });
  }
}

export const presentationReporter = new PresentationReporter();

/**
 * The inner type checks the spelling of the keys but not that all are there: a share type without
 * an entry gives an event without `shareType`.
 */
const shareTypes: ReadonlyMap<string, string> = new Map<BoardShareTypes | 'anon_view', string>([
  ['private', 'PRIVATE'],
  ['public_edit', 'PUBLIC_EDIT'],
  ['public_view', 'PUBLIC_VIEW'],
  ['anon_edit', 'ANON_EDIT'],
  ['anon_view', 'ANON_VIEW'],
  ['team_edit', 'TEAM_EDIT'],
  ['team_view', 'TEAM_VIEW'],
]);

interface Sharing {
  action: ShareEventAction;
  linkOrCode?: string;
  boardId?: string;
  permission?: string;
  boardShareType?: BoardShareTypes | null;
}

export const shareReporter = {
  // The defaults fill in for undefined, while `boardShareType` may also be null. With just an
  // action and a board, `permission` and `shareType` both go out as `NONE`.
  report: ({ action, linkOrCode = '', boardId, permission = 'NONE', boardShareType }: Sharing) =>
    report('Share', {
      action,
      linkOrCode,
      boardId,
      permission,
      shareType: boardShareType ? shareTypes.get(boardShareType) : 'NONE',
    }),
};

interface Cast {
  castId?: string;
  result?: string;
  type?: string;
  withAudio?: boolean;
  castType?: string;
  deviceId?: string;
  deviceType?: string;
}

interface DroppedFile {
  fileType?: string;
  fileSize?: number;
  dropType?: string;
  deviceId?: string;
  uuid?: string;
}

/**
 * Renames the fields for the event; `connect_type` is fixed, and callers cannot set it.
 */
const castProperties = (cast: Cast) => ({
  castId: cast.castId,
  result: cast.result,
  type: cast.type,
  with_audio: cast.withAudio,
  cast_type: cast.castType,
  connect_type: 'http',
  target_device_id: cast.deviceId,
  target_device_type: cast.deviceType,
});

const dropProperties = (file: DroppedFile) => ({
  file_type: file.fileType,
  file_size: file.fileSize,
  drop_type: file.dropType,
  target_device: file.deviceId,
  uuid: file.uuid,
});

/** Casting to board devices, and what people do around it. */
export const rtcReporter = {
  ...actionReporter(
    'Cast',
    {
      raiseRequest: 'RaiseRTCRequest',
      receiveAnswer: 'ReceiveRTCAnswer',
      clickStop: 'ClickStop',
    },
    castProperties,
  ),
  // For actions beyond the three above: same event and same renaming, with the action named by the
  // caller.
  reportCast: (action: string, cast: Cast) => report('Cast', { action, ...castProperties(cast) }),

  ...actionReporter(
    'Drop_File',
    {
      startDropFile: 'StartDropFile',
      dropFileFail: 'DropFileFail',
      dropFileSuccess: 'DropFileSuccess',
      cancelDropFile: 'CancelDropFile',
    },
    dropProperties,
  ),
  reportDropFile: (action: string, file: DroppedFile) =>
    report('Drop_File', { action, ...dropProperties(file) }),

  reportClick: (content: string) => report('Click', { content }),
  // The seconds become part of the property's name: 5 seconds and 2 devices send `{
  // device_count_after_5s: 2 }`.
  reportDeviceFoundCount: (seconds: number, count: number) =>
    report('Device_found_count', { [`device_count_after_${seconds}s`]: count }),
};
