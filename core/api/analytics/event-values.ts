/** A table whose values equal their keys. */
const table = <Name extends string>(...names: Name[]) =>
  Object.freeze(Object.fromEntries(names.map((name) => [name, name]))) as {
    /**
     * `Object.fromEntries` forgets which names went in, so the cast restores them: `table('DND',
     * 'PASTE')` has the type `{ readonly DND: 'DND'; readonly PASTE: 'PASTE' }`.
     */
    readonly [Key in Name]: Key;
  };

/** What the properties of events can say. */
export const RudderStackEvent = {
  errorMessages: table(
    'OPEN_FAILED',
    'TRANSFORM_FAILED',
    'FILE_IS_TOO_BIG',
    'NET_ERROR',
    'UNKNOWN',
  ),
  offlineEventActions: table(
    'SAVE_PLIM_FILE',
    'OPEN_PLIM_FILE',
    'NETWORK_RECOVER',
    'SWITCH_TO_LOCAL_STORAGE',
    'SWITCH_TO_PLIM_CLOUD',
  ),
  providers: table(
    'GOOGLE',
    'ONEDRIVE',
    'DROPBOX',
    'BOX',
    'LOCAL',
    'CAMERA',
    'PHOTOS',
    'GOOGLE_IMAGE',
  ),
  shareEventActions: table(
    'GENERATE_CODE',
    'GENERATE_QR_CODE',
    'GENERATE_APP_LINK',
    'RECEIVE_CODE',
    'RECEIVE_QR_CODE',
    'COPY_LINK',
    'OPEN_DIALOG',
    'CLOSE_DIALOG',
  ),
  vias: table('DND', 'PASTE', 'DIRECT'),
} as const;

/**
 * Indexing a table by all its keys gives the union of its values, so `ImportVia` is `'DND' |
 * 'PASTE' | 'DIRECT'`. A name added to a table joins its union without a change here.
 */
type ValueOf<Table> = Table[keyof Table];
export type ErrorMessage = ValueOf<typeof RudderStackEvent.errorMessages>;
export type OfflineEventAction = ValueOf<typeof RudderStackEvent.offlineEventActions>;
export type ShareEventAction = ValueOf<typeof RudderStackEvent.shareEventActions>;
export type ImportVia = ValueOf<typeof RudderStackEvent.vias>;

/** The kind of client, which the trait `aid` of a user names. */
export const clientApplicationEnvIds = {
  WEB: 'web',
  PAD: 'pad',
  PHONE: 'phone',
  TV: 'tv',
  CROS: 'cros',
  CAST: 'cast',
} as const;

/**
 * The values differ from the keys here, so `table` cannot build these objects. `as const` keeps
 * the literal types but, unlike `table`, freezes nothing at run time.
 */
export const PageActionFields = { TITLE: 'title', ORDER: 'order' } as const;
export const PageActionPositions = {
  LEFT: 'left',
  RIGHT: 'right',
  TOP: 'top',
  BOTTOM: 'bottom',
} as const;
export const PageActionViewTypes = { LIST: 'list', CARD: 'card' } as const;
