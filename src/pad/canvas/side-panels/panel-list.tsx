import { useContext, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type CollectionEvent,
  type ItemsLayout,
  NativeCollectionView,
  type WindowFrame,
} from '#native/views/collection';
import { useIsActiveBoardEditable } from '../../accessors';
import { DimensionContext, isStrayInList, radius } from '../../kit';
import type { Collection } from './use-collection';

interface ListProps {
  of: Collection;
  /** Of what is dragged. */
  itemSize: ItemsLayout['itemSize'];
  onEvent(event: CollectionEvent): void;
}

/** The whole window: a list that is as wide keeps its place while its panel grows. */
export function useWindowFrame(): WindowFrame {
  const { windowWidth: width, windowHeight: height } = useContext(DimensionContext);
  return useMemo(() => ({ x: 0, y: 0, width, height }), [width, height]);
}

const CLEAR = '#0000';

/** What a dragged item looks like: itself, with a shadow of its size. */
const dragPreviewOf = ({ width, height }: ItemsLayout['itemSize']) => ({
  backgroundColor: CLEAR,
  shadowPath: { borderRadius: radius.s, width, height },
});

/** A native list whose items can be dragged by whoever may edit the board. */
export function List({ of, itemSize, onEvent }: ListProps) {
  const isEditable = useIsActiveBoardEditable();
  return (
    <NativeCollectionView
      ref={of.view}
      style={styles.list}
      dragPreviewParameters={dragPreviewOf(itemSize)}
      properties={{ dragInteractionEnabled: isEditable }}
      onEvent={(event) => isStrayInList(event) || onEvent(event)}
    />
  );
}

/** A list as wide as the window, of which its panel shows the middle. */
export function PanelList(props: ListProps) {
  const { width, height } = useWindowFrame();
  return (
    <View style={[styles.holder, { width, height, marginLeft: -width / 2 }]}>
      <List {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  holder: { position: 'absolute', top: 0, left: '50%' },
  list: { position: 'absolute' },
});
