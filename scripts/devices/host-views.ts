/**
 * Turns a table of native views into a record with one configuration per view name. An entry lists
 * its props and its events as words within one string; `viewConstants` sends it through
 * `configOf`, which splits both strings with `words`. The result is built anew on each call, and
 * nothing is kept in between.
 */
interface Listed {
  readonly takes: string;
  readonly tells?: string;
}

/** The native views that a host promises, with what the script may give them and what they tell. */
const views: Readonly<Record<string, Listed>> = {
  NativeCanvasView: {
    takes: `editable canvasMode canvasBackgroundColor canvasBackgroundGrid canvasBackgroundTheme
      strokeColor strokeWidth eraserSize guestId userId activePageId activeBoardType appTheme
      isFollowing isFollowPause avatarShow regionOffsetX isFontSizeEditOn isConnectorCreateMagnetOn
      isPenSmartDrawOn isDeviceNeutralScaleOn isSingleConnectorGizmoOn isCanvasVersion2On
      isNewShapeOn`,
    tells: `PageLoaded CanvasViewPortChanged Drawing UndoStateChanged EmptyStateChanged SetView
      SetLayers UpdateLayerThumbnail EditOnLayerFailure PagePreviewChanged UpdateFramesThumbnail
      OpenUrl UpdateSubmenuPosition RequestPageId RequestPageNumber RequestSearchPages RequestToast
      CanvasBackgroundLoaded PreviewCacheUpdated AnnotationMarkerActive AnnotationMarkerCleanActive
      AnnotationMarkerUpdate AnnotationMarkerDelete`,
  },
  NativeCollectionView: { takes: 'properties dragPreviewParameters', tells: 'Event' },
  RCTThreadModalView: { takes: 'threadId viewportWidth toolBarInLeft' },
  RCTStickerModalView: { takes: '' },
  AnimationView: { takes: 'document fit autoPlay loop progress', tells: 'End' },
  CodeScannerView: { takes: '', tells: 'CodeRead' },
};

/**
 * The lists run over several lines, so a whole run of white space parts two names. Splitting `''`
 * gives `['']`, which the filter turns into an empty list; a view without `tells` ends the same
 * way.
 */
const words = (text = '') => text.split(/\s+/).filter(Boolean);

/**
 * Event names change on both sides: `CodeRead` becomes the key `topCodeRead` with the handler
 * `onCodeRead`.
 */
const configOf = ({ takes, tells }: Listed) => ({
  NativeProps: Object.fromEntries(
    [...words(takes), 'nativeID', 'onLayout'].map((name) => [name, 'any']),
  ),
  directEventTypes: Object.fromEntries(
    words(tells).map((event) => [`top${event}`, { registrationName: `on${event}` }]),
  ),
});

/** In the form in which the toolkit asks the native side. */
export const viewConstants = () => ({
  genericDirectEventTypes: { topLayout: { registrationName: 'onLayout' } },
  ...Object.fromEntries(Object.entries(views).map(([name, view]) => [name, configOf(view)])),
});
