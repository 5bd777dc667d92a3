/*
 * Shows one tool that is no brush as a button, and puts it into the hand when pressed. A press
 * applies the tool and, where it comes in several kinds, opens their popup. The mark of the
 * current tool follows useItemInHand and not the press, so it is also right when something else
 * changes the tool. The picture is drawn from the stored kind and colour, so a choice made in the
 * popup shows on the button.
 */
import { useRef } from 'react';
import { StyleSheet, type View } from 'react-native';
import { T } from '../../../i18n';
import { radius, Touchable, useAppThemeDesign } from '../../../kit';
import {
  AddDynamicSvg,
  LassoDynamicSvg,
  SelectDynamicSvg,
  TextDynamicSvg,
} from '../../../kit/icons';
import { ITEM_SIZE, NormalToolItems as Items, LaserTypes, ToolPopupModes } from '../constants';
import { useLayoutInfoSetters, useNormalToolSetters, useNormalTools } from '../state';
import { useItemInHand } from './item-in-hand';
import { ArrowSvg, LaserSvg, PostitSvg, ShapeSvg } from './pictures';

/**
 * The exact keys matter: the last branch of Picture looks up here whatever its cases leave over,
 * so an item with neither a case nor an icon fails the type check.
 */
const icons = {
  [Items.SELECT]: SelectDynamicSvg,
  [Items.TEXT]: TextDynamicSvg,
  [Items.LASSO]: LassoDynamicSvg,
  [Items.INSERT]: AddDynamicSvg,
} as const;

/** Tools that come in several kinds, to be chosen beside them. */
const popups: Partial<Record<Items, ToolPopupModes>> = {
  [Items.LASER]: ToolPopupModes.LASER,
  [Items.LINE]: ToolPopupModes.LINE,
  [Items.SHAPE]: ToolPopupModes.SHAPE,
  [Items.POSTIT]: ToolPopupModes.POSTIT,
};

export function NormalToolItem({ type }: { type: Items }) {
  // showPopup gets the ref of the button, as the popup stands level with the button that opened
  // it.
  const view = useRef<View>(null);
  const { closeAll, showPopup } = useLayoutInfoSetters();
  const { applyNormalToolByType } = useNormalToolSetters();
  const isInHand = useItemInHand() === type;
  const popup = popups[type];
  const onPress = () => {
    // Closing comes before showPopup, so that a press doesn't close the popup it has just asked
    // for.
    closeAll();
    applyNormalToolByType(type);
    if (popup) showPopup(view, popup);
  };
  // A tool that isn't in the hand passes undefined instead of false, which leaves the attribute
  // out. The note has an id of its own for the label only; its testID still comes from the type.
  return (
    <Touchable
      ref={view}
      feedback="tint"
      aria-label={T('canvas-tool', { id: type === Items.POSTIT ? 'note' : type })}
      aria-current={isInHand || undefined}
      testID={`canvas_toolbar_${type.toLowerCase()}`}
      onPress={onPress}
      style={styles.item}
    >
      <Picture type={type} />
    </Touchable>
  );
}

function Picture({ type }: { type: Items }) {
  const { themeColors } = useAppThemeDesign();
  // The laser's colour is a key of the theme's colours and changes with the theme, while the
  // colours of shape and note are used as they are.
  const { arrowStyle, shapeType, shapeColor, postitColor, laserType, laserColor } =
    useNormalTools();
  switch (type) {
    case Items.LINE:
      return <ArrowSvg type={arrowStyle} fill={themeColors.fill_1} />;
    case Items.LASER:
      return (
        <LaserSvg fill={themeColors[laserColor]} isPoint={laserType === LaserTypes.POINTLASER} />
      );
    case Items.SHAPE:
      return <ShapeSvg type={shapeType} fill={shapeColor} />;
    case Items.POSTIT:
      return <PostitSvg fill={postitColor} />;
    // SELECT, TEXT, LASSO and INSERT come in one kind only, so a fixed icon in the theme's colour
    // is enough.
    default: {
      const Icon = icons[type];
      return <Icon fill={themeColors.fill_1} />;
    }
  }
}

const styles = StyleSheet.create({
  item: {
    width: ITEM_SIZE,
    height: ITEM_SIZE,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
