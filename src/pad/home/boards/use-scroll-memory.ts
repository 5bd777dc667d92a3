import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import type { FlatList, ScrollViewProps } from 'react-native';
import {
  AsyncStates,
  actions,
  useActiveChannelOffset,
  useAppDispatch,
  useBoardsState,
} from '#core';
import { useActiveChannelId } from '../../accessors';

/** Returns to where the user had left the list of a channel, once its boards are there again. */
export function useScrollMemory<Item>(
  list: RefObject<FlatList<Item> | null>,
): Pick<ScrollViewProps, 'onScroll'> & { offset: RefObject<number> } {
  const dispatch = useAppDispatch();
  const { activeChannelId: channelId } = useActiveChannelId();
  const isLoaded = useBoardsState() === AsyncStates.DONE;
  const savedOffset = useActiveChannelOffset();
  const offset = useRef(0);
  /** Later listings of a channel leave the user where they are. */
  const returnedTo = useRef<string>(undefined);

  const goBack = useEffectEvent(() => {
    offset.current = savedOffset;
    list.current?.scrollToOffset({ offset: savedOffset, animated: false });
  });
  useEffect(() => {
    if (!isLoaded || returnedTo.current === channelId) return;
    returnedTo.current = channelId;
    // The list draws the boards first.
    const timer = setTimeout(goBack);
    return () => clearTimeout(timer);
  }, [isLoaded, channelId]);

  useEffect(
    () => () => {
      returnedTo.current = undefined;
      dispatch(actions.channel.updateChannel({ channelId, scrollOffset: offset.current }));
    },
    [dispatch, channelId],
  );
  return {
    offset,
    onScroll: ({ nativeEvent }) => {
      offset.current = nativeEvent.contentOffset.y;
    },
  };
}
