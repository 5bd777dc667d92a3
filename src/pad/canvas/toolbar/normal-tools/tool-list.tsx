import { View } from 'react-native';
import { usePresentationState, useShowLaser } from '../../../accessors';
import { ITEM_SIZE, NormalToolItems as Items } from '../constants';
import { NormalToolItem } from './tool-item';

/** What the toolbar offers just now: without a board to share there is nothing to insert. */
export function useOfferedTools(): { lower: readonly Items[]; upper: readonly Items[] } {
  const { showLaser } = useShowLaser();
  const { presentationOn } = usePresentationState();
  const laser = showLaser ? [Items.LASER] : [];
  const insert = presentationOn ? [] : [Items.INSERT];
  const { SELECT, TEXT, LASSO, LINE, SHAPE, POSTIT } = Items;
  return {
    lower: [SELECT, TEXT, LASSO, ...laser, LINE, SHAPE, POSTIT, ...insert],
    upper: presentationOn ? [Items.LASER] : [...laser, LASSO],
  };
}

/** Where the middle of the tool lies in a list of them. */
export function middleOfItem(items: readonly Items[], item: Items | undefined) {
  const at = item === undefined ? -1 : items.indexOf(item);
  return at < 0 ? undefined : ITEM_SIZE * (at + 0.5);
}

export const ToolList = ({ items }: { items: readonly Items[] }) => (
  <View>
    {items.map((item) => (
      <NormalToolItem key={item} type={item} />
    ))}
  </View>
);
