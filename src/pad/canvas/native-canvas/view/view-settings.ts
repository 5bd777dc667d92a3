/*
 * Turns the app state into the flat set of props that the native canvas is drawn with. Four
 * helpers each read their own part of the state, and the reader at the end spreads their results
 * into one object in a fixed order, so a key given by two helpers would take the later value.
 * Nothing here writes to the state.
 */
import { getNativeBackgroundGrid } from '#common/canvas/background-grid';
import {
  type AppState,
  backgroundColors,
  CanvasModes,
  getFeatureFlag,
  makeReader,
  Toolbar,
} from '#core';
import type { CanvasViewSettings } from '#native/canvas/view';
import { isDrawingAllowed } from '../../../accessors';
import { getNativeCanvasMode } from './native-modes';

/**
 * A background is looked up here by its exact string, so the same colour spelled in another way
 * counts as light.
 */
const darkBackgrounds: readonly string[] = [backgroundColors.BC04, backgroundColors.BC05];

/** Appended to a colour, it lets what lies under the marker shine through. */
const MARKER_ALPHA = '66';

function boardSettings({ channel, quill }: AppState) {
  const { backgroundColor, backgroundGrid, boardType } = channel.activeBoard;
  // An empty background counts as unset, not only a missing one. The theme below is chosen from
  // this resolved colour, so the two agree.
  const color = backgroundColor || backgroundColors.BC01;
  return {
    canvasBackgroundColor: color,
    canvasBackgroundGrid: getNativeBackgroundGrid(backgroundGrid),
    canvasBackgroundTheme: darkBackgrounds.includes(color) ? 'kDark' : 'kDefault',
    activePageId: quill.activePageId,
    activeBoardType: boardType ?? '',
  } as const;
}

/**
 * The marker alone gets its transparency here, by two more hex digits: '#FF0000' becomes
 * '#FF000066', which is 40 percent opaque. That holds only for a colour of six digits without an
 * alpha of its own.
 */
function toolSettings({ quill }: AppState) {
  const { canvasMode, strokeColor, strokeSize, eraserSize } = quill;
  return {
    canvasMode: getNativeCanvasMode(canvasMode),
    strokeColor: canvasMode === CanvasModes.MARKER ? strokeColor + MARKER_ALPHA : strokeColor,
    strokeWidth: Toolbar.getStrokeSize(strokeSize),
    eraserSize: Toolbar.getEraserSize(eraserSize),
  };
}

/**
 * Who is signed out has the user id ''. Following is told from a guest id that is not empty, and
 * the pause is passed beside it, so both can be true at once.
 */
function sessionSettings(state: AppState) {
  const { auth, team, quill, ui } = state;
  return {
    editable: isDrawingAllowed(state),
    guestId: team.myGuestId,
    userId: auth.result?.user.userId ?? '',
    appTheme: ui.appTheme,
    isFollowing: team.followGuestId !== '',
    isFollowPause: team.followPaused,
    avatarShow: quill.canvasFollowAvatarShow,
  };
}

const featureSettings = (state: AppState) => ({
  isFontSizeEditOn: getFeatureFlag(state, 'canvas_font_size_edit'),
  isConnectorCreateMagnetOn: getFeatureFlag(state, 'connector_create_magnet'),
  isPenSmartDrawOn: getFeatureFlag(state, 'pen_smart_draw'),
  isDeviceNeutralScaleOn: getFeatureFlag(state, 'canvas_device_neutral_scale'),
  isSingleConnectorGizmoOn: getFeatureFlag(state, 'canvas_single_connector_gizmo'),
  isCanvasVersion2On: getFeatureFlag(state, 'canvas_version_2'),
  isNewShapeOn: getFeatureFlag(state, 'canvas_new_shape'),
});

/** What the native canvas is to know of the state. */
export const useViewSettings = makeReader(
  (state): CanvasViewSettings => ({
    ...boardSettings(state),
    ...toolSettings(state),
    ...sessionSettings(state),
    ...featureSettings(state),
    regionOffsetX: 0,
  }),
);
