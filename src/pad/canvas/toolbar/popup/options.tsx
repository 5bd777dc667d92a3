/*
 * Fills the popups: radio groups for the kinds of laser, line, shape and note, and a button that
 * clears the strokes. A choice is written twice, first into the state of the normal tools, from
 * which the chosen mark and the toolbar's picture are drawn, and then to the canvas or the laser,
 * which does the work. With only one of the two, the toolbar and the tool would disagree. Option
 * wraps each choice and closes the popup after it.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { featureFlagSelector, makeReader } from '#core';
import { T } from '../../../i18n';
import {
  ChoiceGroup,
  nameOfColor,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { EraserDynamicSvg } from '../../../kit/icons';
import {
  useClearCanvas,
  useSetCanvasShapeType,
  useSetLineArrowStyle,
  useSetPostitColor,
} from '../canvas-tools';
import { ArrowStyles, LaserColorTypes, LaserTypes, PostitColors, ShapeTypes } from '../constants';
import { ArrowSvg, LaserSvg, PostitSvg, ShapeSvg } from '../normal-tools/pictures';
import { useLayoutInfoSetters, useNormalToolSetters, useNormalTools, useTakeLaser } from '../state';

interface OptionProps {
  /**
   * The only name that the option has, since its child is a picture without text.
   */
  label: string;
  isChosen: boolean;
  /**
   * Runs before the popup closes and should do all that the choice needs; nothing is called
   * afterwards.
   */
  onChoose: () => void;
  children: ReactNode;
}

/** Choosing closes the popup. */
function Option({ label, isChosen, onChoose, children }: OptionProps) {
  const { themeColors } = useAppThemeDesign();
  const { closePopup } = useLayoutInfoSetters();
  return (
    <Touchable
      role="radio"
      feedback="tint"
      aria-label={label}
      aria-checked={isChosen}
      onPress={() => {
        onChoose();
        closePopup();
      }}
      style={[styles.option, isChosen && { backgroundColor: themeColors.background_2 }]}
    >
      {children}
    </Touchable>
  );
}

/**
 * Each value of LaserColorTypes does three jobs here: it is the key into the theme's colours, the
 * id of the label and the value that is stored.
 */
export function LaserOptions() {
  const { themeColors } = useAppThemeDesign();
  const { laserColor } = useNormalTools();
  const { setNormalTools } = useNormalToolSetters();
  const takeLaser = useTakeLaser();
  return (
    <ChoiceGroup role="radiogroup" isChosenByPress style={styles.column}>
      {Object.values(LaserColorTypes).map((color) => (
        <Option
          key={color}
          label={T('toolbar-laser', { id: color })}
          isChosen={color === laserColor}
          onChoose={() => {
            // The type is set along with the colour, so choosing a colour after the point laser
            // was in use also goes back to the plain one.
            setNormalTools({ laserType: LaserTypes.LASER, laserColor: color });
            // Type and colour are passed on directly, because the laserColor read in this render
            // is still the old one.
            takeLaser(LaserTypes.LASER, color);
          }}
        >
          <LaserSvg fill={themeColors[color]} />
        </Option>
      ))}
    </ChoiceGroup>
  );
}

/**
 * The options are drawn with the same ArrowSvg as the toolbar's button, so the button shows just
 * what was picked. They use the theme's colour, as only the heads are chosen here.
 */
export function LineOptions() {
  const { themeColors } = useAppThemeDesign();
  const { arrowStyle } = useNormalTools();
  const { setNormalTools } = useNormalToolSetters();
  const setLineArrowStyle = useSetLineArrowStyle();
  return (
    <ChoiceGroup role="radiogroup" isChosenByPress style={styles.column}>
      {Object.values(ArrowStyles).map((style) => (
        <Option
          key={style}
          label={T('toolbar-line', { id: style })}
          isChosen={style === arrowStyle}
          onChoose={() => {
            // Stores the style for the mark and the button; the call after it hands the same style
            // to the canvas.
            setNormalTools({ arrowStyle: style });
            setLineArrowStyle(style);
          }}
        >
          <ArrowSvg type={style} fill={themeColors.fill_1} />
        </Option>
      ))}
    </ChoiceGroup>
  );
}

/**
 * Made once for the module, as a hook made anew in each render would not be the same hook.
 */
const useIsNewShapeOn = makeReader(featureFlagSelector('canvas_new_shape'));
const { RECTANGLE, CIRCLE, TRIANGLE, RHOMBUS } = ShapeTypes;
/**
 * The shapes offered while the flag is off, in this order. With the flag on, the order is that of
 * ShapeTypes.
 */
const oldShapes = [RECTANGLE, CIRCLE, TRIANGLE, RHOMBUS];

export function ShapeOptions() {
  const { shapeType, shapeColor } = useNormalTools();
  const { setNormalTools } = useNormalToolSetters();
  const setCanvasShapeType = useSetCanvasShapeType();
  // The stored shape isn't checked against the list. If it is one that only the longer list has,
  // then with the flag off no option is marked until another is chosen.
  const shapes = useIsNewShapeOn() ? Object.values(ShapeTypes) : oldShapes;
  // The options are filled with the current shape colour, which this popup shows but doesn't
  // change.
  return (
    <ChoiceGroup role="radiogroup" isChosenByPress style={styles.pairs}>
      {shapes.map((type) => (
        <Option
          key={type}
          label={T('toolbar-shape', { id: type })}
          isChosen={type === shapeType}
          onChoose={() => {
            setNormalTools({ shapeType: type });
            setCanvasShapeType(type);
          }}
        >
          <ShapeSvg type={type} fill={shapeColor} />
        </Option>
      ))}
    </ChoiceGroup>
  );
}

/**
 * The entries of PostitColors are colours themselves and not keys of the theme, so they fill the
 * picture directly, and the label has to be found by nameOfColor.
 */
export function PostitOptions() {
  const { postitColor } = useNormalTools();
  const { setNormalTools } = useNormalToolSetters();
  const setCanvasPostitColor = useSetPostitColor();
  return (
    <ChoiceGroup role="radiogroup" isChosenByPress style={styles.pairs}>
      {PostitColors.map((color) => (
        <Option
          key={color}
          label={nameOfColor(color)}
          isChosen={color === postitColor}
          onChoose={() => {
            // The colour is matched by strict equality, so what is stored must be the entry of
            // PostitColors as it stands, or no option is marked.
            setNormalTools({ postitColor: color });
            setCanvasPostitColor(color);
          }}
        >
          <PostitSvg fill={color} />
        </Option>
      ))}
    </ChoiceGroup>
  );
}

/**
 * An action and not a choice: it has no checked state and stores nothing among the normal tools,
 * so it is a plain button and closes the popup itself.
 */
export function ClearStrokes() {
  const { themeColors } = useAppThemeDesign();
  const { closePopup } = useLayoutInfoSetters();
  const clearCanvas = useClearCanvas();
  return (
    <Touchable
      feedback="tint"
      testID="canvas_toolbar_eraser_clearstrokes"
      onPress={() => {
        closePopup();
        clearCanvas(true);
      }}
      style={styles.clear}
    >
      <EraserDynamicSvg fill={themeColors.fill_1} width={20} />
      <ThemedText
        value={T('toolbar-clear-strokes')}
        style={[textStyles.label, { color: themeColors.fill_1 }]}
      />
    </Touchable>
  );
}

/**
 * In pairs, 128 is wide enough for two options of 48 side by side, while a third would need 144
 * even without margins; so they wrap in twos. A wider option or margin needs a new width here.
 */
const styles = StyleSheet.create({
  option: {
    width: 48,
    height: 48,
    margin: space.xxs,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
  column: { padding: space.xxs },
  pairs: { width: 128, padding: space.xs, flexDirection: 'row', flexWrap: 'wrap' },
  clear: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    padding: space.s,
    paddingRight: space.m,
    borderRadius: radius.m,
  },
});
