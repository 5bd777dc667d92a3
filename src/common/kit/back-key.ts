import { createContext } from 'react';
import { BackHandler } from 'react-native';

type ListenToBack = (handle: () => boolean) => { remove(): void };

/** How what stands here hears of the device's own way back. Pages below others may not. */
export const BackKey = createContext<ListenToBack>((handle) =>
  BackHandler.addEventListener('hardwareBackPress', handle),
);
