import { NO_RECT, type Rect } from '#drawing';
import type { CanvasModule } from '#native/canvas/module';
import * as pb from '#protocol';
import { note } from '../log';
import type { EditedPage } from './editing/edited-page';
import { addLayer, deleteLayer, duplicateLayer, moveLayer, updateLayer } from './editing/layers';
import { wipePage, wipeStrokes } from './editing/wipe';
import type { CanvasEngine } from './engine';
import { markerCommands } from './markers/commands';

/** The application may give records of its own classes. */
const rectOf = ({ left, top, right, bottom }: Rect): Rect => ({ left, top, right, bottom });

/** The commands by which the application directs the canvas. */
export function canvasModule(engine: CanvasEngine): CanvasModule {
  const { settings, pages } = engine;
  const edit = (work: (page: EditedPage) => void) => {
    const { editable } = engine;
    // What is being typed counts as done.
    editable?.texts.close();
    if (editable) work(editable.page);
  };
  const editLayers = (work: (page: EditedPage) => void) => {
    edit((page) => {
      page.history.finish();
      work(page);
    });
    engine.tellLayers();
  };

  return {
    ...markerCommands(engine.markers, (place) => engine.shown?.reveal(place)),
    setHostUrl(restBaseUrl) {
      pages.restBaseUrl = restBaseUrl;
    },
    setBoardSource(source) {
      settings.source = source;
    },
    // The home's choice, which may not be where the open board lives.
    setSource() {},
    setBoardPermission() {
      // What was begun while it was allowed is for the service to judge, which tells if it refuses.
      engine.shown?.page.history.finish();
    },
    setBleedAreaState(...bounds) {
      engine.setBounds(...bounds);
    },
    setActivePageId(pageId, boardId, effect, direction = 'kNone', landing = NO_RECT) {
      // Phones say 0 for no page.
      const request = { pageId: pageId || '', boardId, effect, direction };
      engine.showPage({ ...request, landing: rectOf(landing) });
    },
    setSplash() {},
    onSetPagePreview(pageId, url, rect) {
      if (url && rect) settings.previews.set(pageId, { url, rect: rectOf(rect) });
    },
    touchPageFiles(pageIds) {
      engine.prepare(pageIds).catch(note('canvas'));
    },
    setUnimpededViewport(left, top, right, bottom) {
      engine.setClearPart({ left, top, right, bottom });
    },
    setViewPort(left, top, right, bottom, centerX, centerY, scale) {
      engine.shown?.showRegion({ left, top, right, bottom }, [centerX, centerY], scale);
    },
    addImageByPath(path) {
      void engine.images.add([path]);
    },
    setSmartGuide(isOn) {
      settings.hasGuides = isOn;
    },
    onExternalUIAction() {
      engine.closeText();
    },

    undo: () => edit((page) => page.history.undo()),
    redo: () => edit((page) => page.history.redo()),
    eraseStrokes: () => edit(wipeStrokes),
    eraseCanvas: () => editLayers(wipePage),
    setToolbarConfigs(configs) {
      settings.setToolbar(configs);
      engine.followToolbar();
    },
    setApplePencil(isInUse) {
      settings.isPencilInUse = isInUse;
    },
    // A browser tells nothing of a pencil that is tapped, and here nothing is recognized.
    setDoubleTapType() {},
    setSmartTextConvertMode() {},
    setSmartObjectConvertMode() {},

    onActivateLayer: (id) => editLayers((page) => page.activate(id)),
    onAddLayer: (id) => editLayers((page) => addLayer(page, id)),
    onDeleteLayer: (id) => editLayers((page) => deleteLayer(page, id)),
    onDuplicateLayer: (id) => editLayers((page) => duplicateLayer(page, id)),
    onMoveLayer: (id, placeId) => editLayers((page) => moveLayer(page, id, placeId)),
    onUpdateLayer(layer) {
      editLayers((page) => updateLayer(page, pb.CanvasLayer.deserializeBinary(layer)));
    },

    onRequestFramesThumbnail(pageId, frames) {
      engine.tellFrames(pageId, frames).catch(note('canvas'));
    },
    // Frames are only seen as pictures, which are asked for one by one.
    onLoadFrames() {},
    onUpdateFrames() {},
    onPendingView(isOn, frameId) {
      engine.setPendingFrame(isOn ? frameId : undefined);
    },
    onSetView() {
      engine.tellChosenView();
    },
    onPresentationState(isOn) {
      // What is shown to others is shown without marks.
      if (isOn) engine.shown?.selection.clear();
    },
    setFollowState(followedGuestId) {
      engine.guests.followedId = followedGuestId;
    },

    enableEventEgress(isOn) {
      pages.isEgressOn = isOn;
    },
    setUserName() {},

    // Answers to requests that this canvas never makes.
    onPageId() {},
    onPageIdErr() {},
    onPageNumber() {},
    onPageNumberErr() {},
    onSearchPages() {},
    onToast() {},
  };
}
