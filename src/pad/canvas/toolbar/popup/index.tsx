import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { ToolbarPensStyles, useToolbarPensStyle } from '#core';
import { Panel, space, ToolbarShadow, usePadResponsiveLayout } from '../../../kit';
import { ToolPopupModes } from '../constants';
import { useToolbarSide } from '../side';
import { useLayoutInfo, useLayoutInfoSetters } from '../state';
import { ClearStrokes, LaserOptions, LineOptions, PostitOptions, ShapeOptions } from './options';

/** Nobody needs to close it. */
const STAY = 3000;

/** A realistic eraser that is pulled out stands so far before the toolbar. */
const BESIDE_PENS = 36;

const options = {
  [ToolPopupModes.LASER]: LaserOptions,
  [ToolPopupModes.LINE]: LineOptions,
  [ToolPopupModes.SHAPE]: ShapeOptions,
  [ToolPopupModes.POSTIT]: PostitOptions,
  [ToolPopupModes.ERASER]: ClearStrokes,
};

/** The kinds of a tool, beside its button. */
export function ToolPopup() {
  const { popupInfo } = useLayoutInfo();
  const { closePopup } = useLayoutInfoSetters();
  const { windowHeight } = usePadResponsiveLayout();
  const side = useToolbarSide();
  const isReal = useToolbarPensStyle() !== ToolbarPensStyles.MINIMALIST;

  useEffect(() => {
    if (!popupInfo) return;
    const timer = setTimeout(closePopup, STAY);
    return () => clearTimeout(timer);
  }, [popupInfo, closePopup]);

  if (!popupInfo) return null;
  const { mode, triggerLayout } = popupInfo;
  const Options = options[mode];
  const isBesidePens = mode === ToolPopupModes.ERASER && isReal;
  return (
    <ToolbarShadow
      style={[
        styles.popup,
        { top: triggerLayout.h / 2 + triggerLayout.y - windowHeight / 2 },
        isBesidePens && { [side]: BESIDE_PENS },
      ]}
    >
      <Panel corner={8} />
      <Options />
    </ToolbarShadow>
  );
}

const styles = StyleSheet.create({ popup: { margin: space.xs } });
