/*
 * Draws the button that stands for a closed panel and opens it when pressed. It is told the mode
 * of the panel that is open and shows the opposite one: the selected brush if the press leads to
 * the brushes, a shape if it leads to the other tools. It holds no state; the picture follows the
 * selected brush and the chosen style of pens.
 */
import { StyleSheet, View } from 'react-native';
import { ToolbarPensStyles, useToolbarPensStyle } from '#core';
import { T } from '../../../i18n';
import { radius, Touchable, useAppThemeDesign } from '../../../kit';
import { ShapeDynamicSvg } from '../../../kit/icons';
import { BrushDrawing } from '../brushes/paint-tool';
import { ITEM_SIZE, ToolModes } from '../constants';
import { useBrushes } from '../state';

interface ToolModeSwitchProps {
  /** The panel that is open, from which this leads to the other one. */
  mode: ToolModes;
  /**
   * ToolPanel passes its own onOpen, so a press opens the panel in which the switch lies.
   */
  onPress: () => void;
}

/** All that is seen of a panel while the other one is open. */
export function ToolModeSwitch({ mode, onPress }: ToolModeSwitchProps) {
  const { themeColors } = useAppThemeDesign();
  // One flag decides label, testID and picture, so that they agree. With NORMAL open, it leads to
  // the brushes.
  const leadsToBrushes = mode === ToolModes.NORMAL;
  return (
    <Touchable
      feedback="tint"
      aria-label={T('toolbar-open', { id: leadsToBrushes ? 'brushes' : 'tools' })}
      testID={`canvas_toolbar_open_${leadsToBrushes ? 'brushes' : 'tools'}`}
      onPress={onPress}
      style={styles.switch}
    >
      {leadsToBrushes ? <BrushTip /> : <ShapeDynamicSvg fill={themeColors.fill_1} />}
    </Touchable>
  );
}

/** The brush that comes into the hand next. */
function BrushTip() {
  const { themeColors } = useAppThemeDesign();
  const style = useToolbarPensStyle();
  const { selectedBrush } = useBrushes();
  const drawing = <BrushDrawing brush={selectedBrush} style={style} />;
  // The minimalist drawing is shown as it is. In other styles the pen is turned, shrunk and cut to
  // a round disc.
  if (style === ToolbarPensStyles.MINIMALIST) return drawing;
  return (
    <View style={[styles.disc, { backgroundColor: themeColors.background_3 }]}>
      <View style={styles.upright}>{drawing}</View>
    </View>
  );
}

/**
 * The order of the transforms counts. The shift follows the turn by -90 degrees, so -24 along the
 * pen's own x axis moves it 24 down on the screen; the scale stands last, so the shift isn't
 * shrunk to 0.6 of that.
 */
const styles = StyleSheet.create({
  switch: {
    width: ITEM_SIZE,
    height: ITEM_SIZE,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disc: {
    width: 32,
    height: 32,
    borderRadius: radius.round,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  upright: { transform: [{ rotate: '-90deg' }, { translateX: -24 }, { scale: 0.6 }] },
});
