/*
 * Connects the option cards to the current setting for use inside a tour step. There is no draft
 * and no saving: a press calls the setter directly, and the new value comes back through the hook
 * that reads it.
 */
import { LayoutAnimation } from 'react-native';
import { useDefaultViewType, useToolbarPensStyle } from '#core';
import { animationConfigs } from '../../kit';
import { PensStyleOption } from './pens-style-option';
import { useSetPensStyle, useSetViewType } from './stored-options';
import { ViewTypeOption } from './view-type-option';

const animateLayout = () => LayoutAnimation.configureNext(animationConfigs.quickSpring);

/** In a tour what is chosen can be seen at once. */
export function PensStyleChoice() {
  const setPensStyle = useSetPensStyle();
  return (
    <PensStyleOption
      type="tip"
      option={useToolbarPensStyle()}
      onChangeOption={(style) => {
        // Has to come before the setter, since it animates the next layout change only.
        animateLayout();
        setPensStyle(style);
      }}
    />
  );
}

export function ViewTypeChoice() {
  const setViewType = useSetViewType();
  return (
    <ViewTypeOption
      type="tip"
      option={useDefaultViewType()}
      onChangeOption={(type) => {
        // Same order as for the pens: first the animation, then the change it is for.
        animateLayout();
        setViewType(type);
      }}
    />
  );
}
