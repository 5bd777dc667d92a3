/** The sides that the tablet settings offer for the drawing toolbar. */
export const PadToolbarPositions = { LEFT: 'left', RIGHT: 'right' } as const;
/**
 * The same two strings as in `SidePanelPositions`, so the compiler does not notice when one type
 * is passed for the other.
 */
export type PadToolbarPositions = (typeof PadToolbarPositions)[keyof typeof PadToolbarPositions];

/** How the toolbar draws its pens. */
export const ToolbarPensStyles = { MINIMALIST: 'mini', REALISTIC: 'real' } as const;
/**
 * The values are shorter than the keys: `MINIMALIST` is 'mini', so compare with the constant and
 * not with the lowercased key.
 */
export type ToolbarPensStyles = (typeof ToolbarPensStyles)[keyof typeof ToolbarPensStyles];

/** What a double tap on the stylus does. */
export const ApplePencilDoubleTapTypes = {
  SYSTEM_DEFAULT: 'system-default',
  SWITCH_ERASER: 'switch-eraser',
  SWITCH_PREVIOUS: 'switch-previous',
  SHOW_COLOR_PALETTE: 'show-color-palette',
  IGNORE: 'ignore',
} as const;
export type ApplePencilDoubleTapTypes =
  (typeof ApplePencilDoubleTapTypes)[keyof typeof ApplePencilDoubleTapTypes];

export const smartTextConvertModes = { FINGER: 'finger', NEVER: 'never' } as const;
/**
 * This type and `SmartObjectConvertMode` have 'never' in common; 'finger' belongs only here and
 * 'hold' only there.
 */
export type SmartTextConvertMode =
  (typeof smartTextConvertModes)[keyof typeof smartTextConvertModes];

export const smartObjectConvertModes = { HOLD: 'hold', NEVER: 'never' } as const;
export type SmartObjectConvertMode =
  (typeof smartObjectConvertModes)[keyof typeof smartObjectConvertModes];

/**
 * These values are capitalised, unlike the others in these settings, and string comparison is
 * exact: 'dark' is not an `AppThemes`.
 */
export const AppThemes = { Light: 'Light', Dark: 'Dark' } as const;
export type AppThemes = (typeof AppThemes)[keyof typeof AppThemes];

export const PrivacyModes = { ONLINE: 'online', OFFLINE: 'offline', HYBRID: 'hybrid' } as const;
export type PrivacyModes = (typeof PrivacyModes)[keyof typeof PrivacyModes];

/** The application that embeds this client. */
export const EmbeddedIns = { None: '', MSTeams: 'msteams' } as const;
export type EmbeddedIns = (typeof EmbeddedIns)[keyof typeof EmbeddedIns];
