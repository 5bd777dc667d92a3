/*
 * Shows the options of a tool beside the toolbar, level with the button that opened them. The
 * popup exists as long as the layout state holds a popupInfo, and goes by itself when its tool
 * leaves the hand or when it has had no focus for a while; Escape and the options close it, too.
 * It is keyed by its mode, so another tool's popup starts afresh with its own timer, focus and
 * height.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ToolbarPensStyles, useToolbarPensStyle } from '#core';
import { useCanvasMode } from '../../../accessors';
import {
  closeUnasked,
  EscapeKey,
  Panel,
  space,
  ToolbarShadow,
  useFocusInside,
  usePadResponsiveLayout,
} from '../../../kit';
import { ToolPopupModes } from '../constants';
import { useItemInHand } from '../normal-tools/item-in-hand';
import { useToolbarSide } from '../side';
import { type PopupInfo, useLayoutInfo, useLayoutInfoSetters } from '../state';
import { ClearStrokes, LaserOptions, LineOptions, PostitOptions, ShapeOptions } from './options';

/** Nobody needs to close it, unless a keyboard is in it. */
const STAY = 3000;

/** A realistic eraser that is pulled out stands so far before the toolbar. */
const BESIDE_PENS = 36;

/**
 * An entry is needed for each mode that can be opened, as Popup renders what it finds here without
 * a check.
 */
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
  return popupInfo && <Popup key={popupInfo.mode} {...popupInfo} />;
}

function Popup({ mode, triggerLayout }: PopupInfo) {
  const { closePopup } = useLayoutInfoSetters();
  const { windowHeight } = usePadResponsiveLayout();
  const side = useToolbarSide();
  const isReal = useToolbarPensStyle() !== ToolbarPensStyles.MINIMALIST;

  // Keys may take another tool meanwhile.
  const { canvasMode } = useCanvasMode();
  // The eraser is no item of the normal tools, so the canvas mode is compared instead. This works
  // only while the values of ToolPopupModes equal those of the items and canvas modes they belong
  // to.
  const isItsToolInHand = (useItemInHand() ?? canvasMode) === mode;
  useEffect(() => {
    if (!isItsToolInHand) closePopup();
  }, [isItsToolInHand, closePopup]);

  const content = useRef<View>(null);
  const [isFocused, setFocused] = useState(false);
  useFocusInside(content);
  useEffect(() => {
    // Focus stops the timer by the cleanup of the effect, and losing it starts the full 3000 ms
    // again, not what was left of them.
    if (isFocused) return;
    const timer = setTimeout(() => closeUnasked(content.current, closePopup), STAY);
    return () => clearTimeout(timer);
  }, [isFocused, closePopup]);

  // Level with the button, as far as the window goes.
  const [height, setHeight] = useState(0);
  // How far the popup may move from the middle of the window, up or down. With a window of 800 and
  // a popup of 200 that is 300 - space.xs. A button of height 40 at y 700 has an offset of 20 +
  // 700 - 400 = 320, so the popup stops at the limit. One taller than the window has no room and
  // stays in the middle.
  const room = Math.max(0, (windowHeight - height) / 2 - space.xs);
  const offset = triggerLayout.h / 2 + triggerLayout.y - windowHeight / 2;

  const Options = options[mode];
  // Only the eraser needs the distance, and only where pens are drawn as real ones. It is set on
  // the edge at which the toolbar stands, left or right.
  const isBesidePens = mode === ToolPopupModes.ERASER && isReal;
  return (
    <ToolbarShadow
      style={[
        styles.popup,
        { top: Math.max(-room, Math.min(offset, room)) },
        isBesidePens && { [side]: BESIDE_PENS },
      ]}
    >
      <Panel corner={8} />
      <EscapeKey onPress={closePopup} />
      <View
        ref={content}
        onLayout={({ nativeEvent: { layout } }) => setHeight(layout.height)}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      >
        <Options />
      </View>
    </ToolbarShadow>
  );
}

const styles = StyleSheet.create({ popup: { margin: space.xs } });
