import { useEffect } from 'react';
import { useCanvasMode, useShowLaser } from '../../../accessors';
import { useAppThemeDesign } from '../../../kit';
import { LaserCanvasModes, NormalToolItems } from '../constants';
import { useNormalToolSetters } from '../state';

/** A laser that is in the hand follows the theme with its colour, and leaves when it is switched off. */
export function useLaser(): void {
  const { canvasMode } = useCanvasMode();
  const { showLaser } = useShowLaser();
  const { theme } = useAppThemeDesign();
  const { applyNormalToolByType } = useNormalToolSetters();
  const isInHand = LaserCanvasModes.has(canvasMode);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the setting puts it away.
  useEffect(() => {
    if (!showLaser && isInHand) applyNormalToolByType(NormalToolItems.SELECT);
  }, [showLaser]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another theme colours it anew.
  useEffect(() => {
    if (isInHand) applyNormalToolByType(NormalToolItems.LASER);
  }, [theme]);
}
