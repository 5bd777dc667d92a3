import { useEffect } from 'react';
import { RudderStackReporter } from '#core';
import { useCanvasMode } from '../../../accessors';
import { useBrushes } from '../state';

/** Who only passes by a tool on the way to another one hasn't switched to it. */
const REST = 100;

export function useToolReport(): void {
  const { canvasMode } = useCanvasMode();
  const { brushes, isPainting, selectedBrush } = useBrushes();
  const place = brushes.findIndex(({ id }) => id === selectedBrush.id);
  const brushId = isPainting ? place : undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a changed list is reported, too.
  useEffect(() => {
    const timer = setTimeout(
      () => RudderStackReporter.toolReporter.switchTool({ canvasMode, brushId }),
      REST,
    );
    return () => clearTimeout(timer);
  }, [canvasMode, brushId, brushes]);
}
