/*
 * Describes each setting that has a few fixed values: its texts, the values, and how a value is
 * read, stored and shown. A settings row works from such a description alone and knows nothing of
 * the single setting. For a chosen value it tells the canvas first, if the setting has tellCanvas,
 * then saves the value and dispatches the action from show.
 */
import {
  ApplePencilDoubleTapTypes,
  type AppState,
  actions,
  PadToolbarPositions,
  type PaginationPosition,
  paginationPositions,
  type SmartObjectConvertMode,
  type SmartTextConvertMode,
  smartObjectConvertModes,
  smartTextConvertModes,
  ToolbarPensStyles,
  type ViewAction,
  ViewTypes,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { StorageManager } from '../../data/settings';
import type { MessageId } from '../../i18n';
import type { Messages } from '../../i18n/gen/messages';

/** Texts that need no values. */
type PlainMessage = { [Id in MessageId]: Messages[Id] extends undefined ? Id : never }[MessageId];

/**
 * A new kind of setting adds its value type here, or the generic types below will not take it.
 */
export type SettingValue =
  | PaginationPosition
  | PadToolbarPositions
  | ToolbarPensStyles
  | ViewTypes
  | ApplePencilDoubleTapTypes
  | SmartTextConvertMode
  | SmartObjectConvertMode;

/** A setting with a few values, of which one holds. */
export interface SettingChoice<Value extends SettingValue> {
  readonly title: PlainMessage;
  readonly info?: PlainMessage;
  /**
   * Offered in this order; each value is also the id of its menu item and of its text.
   */
  readonly values: readonly Value[];
  /**
   * Has to give one of the values, since the menu finds its active item by this id.
   */
  current(state: AppState): string;
  /** Where the canvas has to know of it. */
  readonly tellCanvas?: (value: Value) => void;
  /**
   * Keeps the value beyond the session; the user's id comes from the store at the time of the
   * choice.
   */
  save(userId: string, value: Value): void;
  /**
   * Only makes the action; the caller dispatches it.
   */
  show(value: Value): ViewAction;
}

/**
 * Returns what it gets and is there for the types: each entry keeps its own value type, and its
 * values, save and show are checked against one another.
 */
const choice = <Value extends SettingValue>(given: SettingChoice<Value>) => given;

/** How the canvas wants to know of a conversion that can be done in one way or never. */
const onOrOff = (mode: string) => (mode === 'never' ? 'false' : 'true');

const { ui } = actions;

/** Written each once; what was stored is taken up again when the user signs in. */
export const settingChoices = {
  pagination: choice({
    title: 'modal-general-settings-pagination',
    values: Object.values(paginationPositions),
    current: (state) => state.ui.paginationPosition,
    save: StorageManager.saveUserSettingPaginationPosition,
    show: ui.setPaginationPosition,
  }),
  toolbar: choice<PadToolbarPositions>({
    title: 'modal-general-settings-toolbar',
    values: Object.values(PadToolbarPositions),
    current: (state) => state.ui.toolbarPosition,
    save: StorageManager.saveUserSettingToolbarPosition,
    show: ui.setToolbarPosition,
  }),
  pensStyle: choice({
    title: 'modal-general-settings-pen-style',
    values: Object.values(ToolbarPensStyles),
    current: (state) => state.ui.penStyleType,
    // Of the settings here, this one alone is stored without the user's id.
    save: (_, style) => StorageManager.savePensStyle(style),
    show: ui.setToolbarPensStyle,
  }),
  defaultView: choice({
    title: 'modal-general-settings-browser-display',
    info: 'modal-general-settings-browser-display-info',
    values: Object.values(ViewTypes),
    current: (state) => state.ui.viewType,
    save: StorageManager.saveUserDefaultViewType,
    show: ui.setDefaultCanvasView,
  }),
  doubleTap: choice({
    title: 'modal-general-settings-double-tap',
    info: 'modal-general-settings-double-tap-info',
    values: Object.values(ApplePencilDoubleTapTypes),
    current: (state) => state.ui.applePencilDoubleTapType,
    tellCanvas: (type) => canvasModule.setDoubleTapType(type),
    save: StorageManager.saveUserSettingPencilDoubleTapType,
    show: ui.setApplePencilDoubleTapType,
  }),
  smartTexts: choice({
    title: 'modal-general-settings-smart-texts',
    info: 'modal-general-settings-smart-texts-info',
    values: Object.values(smartTextConvertModes),
    current: (state) => state.ui.smartTextConvertMode,
    // The canvas gets the string 'false' for 'never' and 'true' for any other mode, while storage
    // and store keep the mode itself.
    tellCanvas: (mode) => canvasModule.setSmartTextConvertMode(onOrOff(mode)),
    save: StorageManager.saveUserSettingSmartTextConvertMode,
    show: ui.setSmartTextConvertMode,
  }),
  smartObjects: choice({
    title: 'modal-general-settings-smart-objects',
    info: 'modal-general-settings-smart-objects-info',
    values: Object.values(smartObjectConvertModes),
    current: (state) => state.ui.smartObjectConvertMode,
    // Reduced for the canvas in the same way as the smart texts.
    tellCanvas: (mode) => canvasModule.setSmartObjectConvertMode(onOrOff(mode)),
    save: StorageManager.saveUserSettingSmartObjectConvertMode,
    show: ui.setSmartObjectConvertMode,
  }),
};
