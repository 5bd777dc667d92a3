import type { RefObject } from 'react';
import type { View } from 'react-native';
import type { Frame } from './board-drag';

const nowhere: Frame = { x: 0, y: 0, width: 0, height: 0 };

/** Where a view lies in the window; one that is gone lies nowhere. */
export const frameOf = (ref: RefObject<View | null>): Promise<Frame> =>
  new Promise((resolve) => {
    if (!ref.current) resolve(nowhere);
    ref.current?.measureInWindow((x, y, width, height) => resolve({ x, y, width, height }));
  });
