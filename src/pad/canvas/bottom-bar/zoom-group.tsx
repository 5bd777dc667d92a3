/*
 * Shows the scale of the canvas in the bottom bar between a button to zoom out and one to zoom in.
 * A tap on the percentage opens a menu above it with three fixed scales and the one fitting action
 * that suits the open board. Two readers supply the percentage and the fitting action, while the
 * zoom itself is left to the shared canvas actions. In clean mode nothing of it is drawn.
 */
import { StyleSheet } from 'react-native';
import { bottomBarTestIds, makeReader, useCleanMode } from '#core';
import { useEffectFlag } from '../../accessors';
import {
  Dropdown,
  DropdownLineFillFullWidth,
  ThemedText,
  Touchable,
  textStyles,
  useThemeDesign,
} from '../../kit';
import { CanvasActionButton, CanvasActionItem, fitActions, zoomActions } from '../actions';
import { BarGroup, TARGET } from '../top-bar/bar-controls';

/**
 * Whole per cent only: a scale of 0.333 reads as 33, and 1.5 as 150.
 */
const usePercent = makeReader(({ quill }) => Math.round(100 * quill.zoomScale));
/**
 * A board without a restricted type takes the entry for 'infinite', so the menu has its fitting
 * action there too.
 */
const useFitAction = makeReader(
  ({ channel }) => fitActions[channel.activeBoard.restrictedType ?? 'infinite'],
);

export function ZoomGroup() {
  if (useCleanMode()) return null;
  return (
    <BarGroup>
      <CanvasActionButton action={zoomActions.out} style={styles.button} />
      <ScaleMenu />
      <CanvasActionButton action={zoomActions.in} style={styles.button} />
    </BarGroup>
  );
}

function ScaleMenu() {
  const { themeColors, themeStyles } = useThemeDesign();
  const percent = usePercent();
  const fit = useFitAction();
  return (
    <Dropdown
      position="top"
      offset={PLACE}
      containerStyle={themeStyles.dropdown}
      effectFlag={useEffectFlag()}
      trigger={
        <Touchable feedback="tint" testID={bottomBarTestIds.zoom} style={styles.percent}>
          <ThemedText
            value={`${percent}%`}
            numberOfLines={1}
            style={[textStyles.note, { color: themeColors.fill_1 }]}
          />
        </Touchable>
      }
    >
      <CanvasActionItem action={fit} />
      <DropdownLineFillFullWidth />
      <CanvasActionItem action={zoomActions.to50} />
      <CanvasActionItem action={zoomActions.to100} />
      <CanvasActionItem action={zoomActions.to200} />
    </Dropdown>
  );
}

const PLACE = { x: -50, y: 4 };

const styles = StyleSheet.create({
  button: { width: TARGET, height: TARGET, padding: 0 },
  percent: { minWidth: 52, height: TARGET, alignItems: 'center', justifyContent: 'center' },
});
