import { createContext, type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { type DiyBrush, makePerformer, useShallowEqualSelector } from '#core';
import { toSixDigits, useCanvasMode } from '../../../accessors';
import { useThemeDesign } from '../../../kit';
import { BrushCanvasModes } from '../constants';
import { type BrushSetters, brushSetters, findFirstTool, takeBrush } from './brush-setters';
import { useProvided } from './context';
import { followBoardTheme } from './theme-pen';

interface Brushes {
  brushes: readonly DiyBrush[];
  brushesCount: number;
  /** Never nothing: there is always something to draw with. */
  selectedBrush: DiyBrush;
  /** The palette, each "#" with six upper-case digits. */
  colors: readonly string[];
  /** A brush is in the hand. */
  isPainting: boolean;
}

const BrushesContext = createContext<Brushes | null>(null);
export const useBrushes = () =>
  useProvided(BrushesContext, 'useBrushes should be called under BrushesContext');
const BrushSettersContext = createContext<BrushSetters | null>(null);
export const useBrushSetters = () =>
  useProvided(BrushSettersContext, 'useBrushSetters should be called under BrushSettersContext');

const useStoreGetter = makePerformer((store) => store);
const useFollowBoardTheme = makePerformer(followBoardTheme);

/** Keeps which brush is selected, and the canvas in step with it. */
export function BrushesProvider({ children }: { children: ReactNode }) {
  const getStore = useStoreGetter();
  const store = getStore();
  const selectedIdRef = useRef('');
  const [selectedId, setSelectedId] = useState('');
  const setters = useMemo(
    () =>
      brushSetters(store, selectedIdRef, (id) => {
        selectedIdRef.current = id;
        setSelectedId(id);
      }),
    [store],
  );

  const { canvasMode } = useCanvasMode();
  const { diyBrushList, diyBrushColorList } = useShallowEqualSelector(({ quill }) => ({
    diyBrushList: quill.diyBrushList,
    diyBrushColorList: quill.diyBrushColorList,
  }));
  const isPainting = BrushCanvasModes.has(canvasMode);
  /** Another tool may have been taken since this was drawn. */
  const isInHand = () => isPainting && store.getState().quill.canvasMode === canvasMode;
  const selectedBrush =
    diyBrushList.find(({ id }) => id === selectedId) ?? findFirstTool(diyBrushList);

  useEffect(() => setters.startSetup(), [setters]);

  // Other views, keys and the canvas take tools, too: then a brush of that kind is meant.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new mode asks for another brush.
  useEffect(() => {
    if (!isInHand() || !selectedBrush) return;
    const isOfMode = ({ brush_type }: DiyBrush) => brush_type === canvasMode;
    const brush = isOfMode(selectedBrush) ? selectedBrush : diyBrushList.find(isOfMode);
    if (brush) setters.applyPaintToolById(brush.id);
  }, [canvasMode]);

  // Edited, or replaced by another list: what is in the hand follows.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another brush asks for another mode.
  useEffect(() => {
    if (!selectedBrush) return;
    if (selectedBrush.id !== selectedIdRef.current) setters.selectPaintToolById(selectedBrush.id);
    if (isInHand()) takeBrush(store, selectedBrush);
  }, [selectedBrush]);

  useThemePen(diyBrushList, setters);

  const value = useMemo(
    () =>
      selectedBrush && {
        brushes: diyBrushList,
        brushesCount: diyBrushList.length,
        selectedBrush,
        colors: diyBrushColorList.map(({ name }) => toSixDigits(name)),
        isPainting,
      },
    [diyBrushList, diyBrushColorList, selectedBrush, isPainting],
  );
  if (!value) return null;
  return (
    <BrushSettersContext value={setters}>
      <BrushesContext value={value}>{children}</BrushesContext>
    </BrushSettersContext>
  );
}

/** Lists that come from elsewhere are looked at, too. What the user picks here is meant so. */
function useThemePen(brushes: readonly DiyBrush[], { isOwnList }: BrushSetters): void {
  const { isDark } = useThemeDesign();
  const follow = useFollowBoardTheme();
  const wasDark = useRef<boolean>(undefined);
  useEffect(() => {
    const isOtherTheme = isDark !== wasDark.current;
    wasDark.current = isDark;
    if (isOtherTheme || !isOwnList(brushes)) follow(isDark);
  }, [isDark, brushes, isOwnList, follow]);
}
