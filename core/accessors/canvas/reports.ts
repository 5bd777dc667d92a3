/*
 * Sends usage reports on pages, stickers, zoom, magnets and offline work to the matching reporter.
 * Most of them add the board, and often the page, that is active. They get it from the store
 * through getState at the moment of the call, so a component that reports needs no subscription to
 * that state and never sends a place from an earlier render.
 */
import { useMemo } from 'react';
import { useStore } from 'react-redux';
import { RudderStackReporter } from '../../api/analytics/reporters';
import type { AppState } from '../../store/state';
import { makePerformer } from '../make-accessor';

const { magnetReporter, offlineReporter, pageReporter, stickerReporter, zoomReporter } =
  RudderStackReporter;

type GetState = () => AppState;

const boardOf = ({ channel }: AppState) => ({ boardId: channel.activeBoard.boardId });
const placeOf = (state: AppState) => ({ ...boardOf(state), pageId: state.quill.activePageId });

/** An accessor of reports that say where the user is when they are sent. */
const makeReports =
  <Reports extends object>(create: (getState: GetState) => Reports): (() => Reports) =>
  () => {
    const { getState } = useStore<AppState>();
    // The functions stay the same from render to render while the store does, so they can stand in
    // dependency lists without setting off effects.
    return useMemo(() => create(getState), [getState]);
  };

/**
 * The page id comes from the caller and not from the active page; only the board is filled in
 * here.
 */
export const useReportPageAction = makeReports((getState) => {
  const board = () => boardOf(getState());
  return {
    openSidePanelAction: () =>
      pageReporter.openSidePanel({ ...board(), position: getState().ui.sidePanelPosition }),
    openCardViewAction: () => pageReporter.openCardView(board()),
    updatePageAction: (pageId: string, updateField: string, viewType: string) =>
      pageReporter.updatePage({ ...board(), pageId, updateField, viewType }),
    deletePageAction: (pageId: string, viewType: string) =>
      pageReporter.deletePage({ ...board(), pageId, viewType }),
    addPageAction: (position: string) => pageReporter.addPage({ ...board(), position }),
    duplicatePageAction: (pageId: string, viewType: string) =>
      pageReporter.duplicatePage({ ...board(), pageId, viewType }),
    switchPageAction: (pageId: string, viewType: string) =>
      pageReporter.switchPage({ ...board(), pageId, viewType }),
  };
});

export const useReportStickerAction = makeReports((getState) => {
  const place = () => placeOf(getState());
  // Searches the stickers of the moment, so a removal has to be reported before the sticker leaves
  // the store; afterwards nothing is found and nothing is sent.
  const stickerOf = (stickerId: string) =>
    getState().annotation.sticker.annotations.find(({ id }) => id === stickerId);
  return {
    reportStickerPanelOpen: () => stickerReporter.panelOpen(place()),
    reportStickerAdd: (stickerType: string) => stickerReporter.add({ ...place(), stickerType }),
    reportStickerRemove: (stickerId: string) => {
      const sticker = stickerOf(stickerId);
      if (sticker) stickerReporter.remove({ ...place(), stickerType: sticker.message });
    },
    /** Stickers that stand on the page itself name the magnet "0". */
    reportStickerUpdate: (stickerId: string, magnetId?: string) => {
      const sticker = stickerOf(stickerId);
      if (!sticker) return;
      // A missing id, an empty one and "0" all become undefined, while "7" stays "7".
      const attachedMagnetId = magnetId && magnetId !== '0' ? magnetId : undefined;
      stickerReporter.update({ ...place(), stickerType: sticker.message, attachedMagnetId });
    },
    reportStickerFilter: (stickerType: string) =>
      stickerReporter.filter({ ...place(), stickerType }),
  };
});

export const useReportZoomAction = makeReports((getState) => {
  const place = () => placeOf(getState());
  return {
    zoomOutAction: () => zoomReporter.zoomOut(place()),
    zoomInAction: () => zoomReporter.zoomIn(place()),
    zoomTo100Action: () => zoomReporter.zoomTo100(place()),
    zoomToPrevAction: () => zoomReporter.zoomToPrev(place()),
    zoomToFitAction: () => zoomReporter.zoomToFit(place()),
    zoomLockAction: (lock: boolean) => zoomReporter.zoomLock({ ...place(), lock }),
  };
});

/**
 * The caller's properties are spread last, so a boardId or pageId among them replaces the one from
 * the state.
 */
export const useReportCanvasMagnetAction = makePerformer(({ getState }, properties: object) => {
  magnetReporter.report({ ...placeOf(getState()), ...properties });
});

/**
 * Needs nothing from the store, so one object made at load serves every component and keeps its
 * identity.
 */
const offlineReports = {
  reportOffline: (properties: Parameters<typeof offlineReporter.report>[0]) =>
    offlineReporter.report({ ...properties }),
};
export const useOfflineReportAction = () => offlineReports;
