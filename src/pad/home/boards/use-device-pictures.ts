import { useEffect } from 'react';
import { actions, isPlimSource, isSearchChannel, useAppDispatch, useIsHomeVisible } from '#core';
import { useActiveChannelId } from '../../accessors';
import { useSource } from '../../boards/sources/use-sources';

/** By then the canvas has painted what was drawn last. */
const PAINTING = 1000;

/** The service tells of boards that look different now. Of all others the device has the pictures. */
export function useDevicePictures(): void {
  const isVisible = useIsHomeVisible();
  const { source } = useSource();
  const { activeChannelId } = useActiveChannelId();
  const dispatch = useAppDispatch();
  const isListed = isVisible && !isPlimSource(source) && !isSearchChannel(activeChannelId);
  useEffect(() => {
    if (!isListed) return;
    const load = () => dispatch(actions.channel.sagaLoadBoards(undefined, true));
    const timer = setTimeout(load, PAINTING);
    return () => clearTimeout(timer);
  }, [isListed, dispatch]);
}
