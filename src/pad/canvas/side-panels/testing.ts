import { act } from '@testing-library/react';
import { type Ref, useImperativeHandle } from 'react';
import type {
  CollectionEvent,
  CollectionSection,
  CollectionViewCommands,
  CollectionViewProps,
} from '#native/views/collection';
import { installViews } from '../../../../host/testing';

let told: (readonly CollectionSection[])[] = [];
let aims: unknown[] = [];
let props: CollectionViewProps = {};

function List({ ref, ...given }: CollectionViewProps & { ref: Ref<CollectionViewCommands> }) {
  props = given;
  useImperativeHandle(ref, () => ({
    setItemLayout() {},
    setSectionHeaderLayout() {},
    setItemsLayout() {},
    setLayout() {},
    scrollToItemAtIndexPath: ({ section, item }) => void aims.push([section, item]),
    setData: ({ sections }) => void told.push(sections),
  }));
  return null;
}

/** A native list that only notes what it is told, for tests that say what its user does. */
export function installList() {
  told = [];
  aims = [];
  installViews({ NativeCollectionView: List });

  const place = { x: 0, y: 0, width: 40, height: 40 };
  return {
    /** How often it was told what it shows. */
    count: () => told.length,
    /** The sections and items that it was to bring into sight. */
    aims: () => aims,
    ids: () => (told.at(-1) ?? []).map(({ items }) => items.map(({ itemId }) => itemId).join(' ')),
    patch: (itemId: string, key: string) =>
      told
        .at(-1)
        ?.flatMap(({ items }) => items)
        .find((item) => item.itemId === itemId)?.nextViewsData[key],
    isDraggable: () => props.properties?.dragInteractionEnabled,
    send: (event: CollectionEvent) =>
      act(async () => props.onEvent?.({ touchFrame: { ...place }, ...event })),
  };
}
