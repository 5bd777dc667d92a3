import { Gesture } from 'react-native-gesture-handler';

/** Milliseconds after which a finger that rests on something takes it along. */
const HOLD = 250;

/** A finger that moves before has not held; where the gesture gives up, it must not begin either. */
const MORE_THAN_SLOP = 16;

/** Drags what the finger has rested on first. */
export const holdGesture = () =>
  Gesture.Pan().runOnJS(true).activateAfterLongPress(HOLD).minDistance(MORE_THAN_SLOP);
