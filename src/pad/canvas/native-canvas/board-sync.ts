/*
 * Mirrors the active board and page from the store to the canvas module, and renders nothing. One
 * selector gathers what the effects need, and each effect sends its part when its own dependencies
 * change. The page comes last, with a turning effect worked out by an object that outlives the
 * renders.
 */
import { useEffect, useRef } from 'react';
import {
  type AppState,
  canvasRestrictionUtils,
  getActiveBoardPermission,
  Log,
  Rect,
  useShallowEqualSelector,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { useAuthState } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { PageTurns } from './page-turns';

/**
 * Builds a new object on each run, so it needs the selector that compares field by field; by
 * identity alone, every change of the state would render again.
 */
function readBoard(state: AppState) {
  const { boardId, source, restrictedType, restrictedWidth, restrictedHeight } =
    state.channel.activeBoard;
  const { pages, activePageId, frames } = state.quill;
  return {
    boardId,
    boardSource: source || 'plim',
    restrictedType,
    restrictedWidth,
    restrictedHeight,
    activePageId,
    pages,
    lastFrame: frames.find(({ pageId }) => pageId === activePageId)?.frames.at(-1),
    presentationOn: state.ui.presentationOn,
    permission: getActiveBoardPermission(state),
    source: state.source.source,
  };
}

/** Tells the canvas which board and page to show, and what may be done there. */
export function NativeBoardSync(): null {
  const board = useShallowEqualSelector(readBoard);
  const { boardId, boardSource, source, permission, restrictedType } = board;
  const { restrictedWidth, restrictedHeight } = board;
  const { isLoggedIn } = useAuthState();

  useEffect(() => void canvasModule.setBoardSource(boardSource), [boardSource]);
  useEffect(() => void canvasModule.setSource(source), [source]);
  useEffect(() => {
    // The source is stored only while signed in; signing in later runs this again and stores the
    // one in use then.
    if (isLoggedIn) StorageManager.saveSource(source);
  }, [source, isLoggedIn]);
  useEffect(() => {
    if (permission) canvasModule.setBoardPermission(permission);
  }, [permission]);
  useEffect(() => {
    const bounds = canvasRestrictionUtils.boardToRestriction(
      restrictedType,
      restrictedWidth,
      restrictedHeight,
    );
    const { type, width, height } = bounds;
    if (restrictedType) Log.info(`Current board: ${boardId} restriction:`, type, width, height);
    canvasModule.setBleedAreaState(Boolean(restrictedType), type, width, height);
  }, [boardId, restrictedType, restrictedWidth, restrictedHeight]);
  // Stays below the other effects: when the board changes, its source, permission and bleed area
  // reach the canvas before its page does.
  useActivePage(board);
  return null;
}

function useActivePage(board: ReturnType<typeof readBoard>): void {
  const { activePageId, boardId, pages, lastFrame, presentationOn } = board;
  const turns = useRef<PageTurns>(null);
  // Made on the first render only and kept in the ref, since it has to remember pages from one
  // render to the next.
  turns.current ??= new PageTurns();
  // Every change counts, so that the next effect finds what belongs to its page.
  useEffect(() => turns.current?.follow(pages, activePageId, lastFrame));
  // biome-ignore lint/correctness/useExhaustiveDependencies: what else is new of a page can wait for its next time.
  useEffect(() => {
    // Depends on what follow() recorded in the effect above during the same pass, so the two must
    // keep their order. With no way to tell, the effect falls back to 'kNone' and the direction
    // stays undefined.
    const [effect, direction] = turns.current?.way(presentationOn) ?? [];
    const page = pages.find(({ pageId }) => pageId === activePageId);
    const landing = page?.landingRect ?? Rect.createEmpty();
    canvasModule.setActivePageId(activePageId, boardId, effect ?? 'kNone', direction, landing);
    if (page?.previewUrlV2) canvasModule.setSplash(activePageId, page.previewUrlV2, false);
  }, [activePageId, boardId, presentationOn]);
}
