import { type DiyBrush, makePerformer, uuidv4 } from '#core';
import { MOST_BRUSHES } from '../../../accessors';
import { isEraser, useBrushes, useBrushSetters } from '../state';
import { moved } from './rail-slots';
import { reportBrush } from './reports';

const useGetBrushes = makePerformer(({ getState }) => getState().quill.diyBrushList);

/**
 * What is done with the list as a whole. Brushes are named by their identity: the list may have been
 * replaced since a finger came down.
 */
export function useBrushList() {
  const { selectedBrush } = useBrushes();
  const { setBrushes, applyPaintToolById } = useBrushSetters();
  const getBrushes = useGetBrushes();
  return {
    /** Adds another of what is in use. */
    add(): DiyBrush | undefined {
      const brushes = getBrushes();
      const model = isEraser(selectedBrush) ? brushes.at(-1) : selectedBrush;
      if (!model || brushes.length >= MOST_BRUSHES) return undefined;
      const brush = { ...model, id: uuidv4() };
      reportBrush('createBrush', brush, brushes.length);
      setBrushes([...brushes, brush]);
      applyPaintToolById(brush.id);
      return brush;
    },
    move(id: string, to: number): void {
      const brushes = getBrushes();
      const from = brushes.findIndex((brush) => brush.id === id);
      if (from > 0) setBrushes(moved(brushes, from, to));
    },
    /** The eraser stays, and so does the last brush that draws. */
    remove(id: string): void {
      const brushes = getBrushes();
      const at = brushes.findIndex((brush) => brush.id === id);
      const brush = brushes[at];
      if (!brush || at < 1 || brushes.length <= 2) return;
      reportBrush('deleteBrush', brush, at);
      setBrushes(brushes.toSpliced(at, 1));
    },
  };
}
