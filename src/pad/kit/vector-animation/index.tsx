/*
 * Plays a Lottie document in a loop inside a clipped box, and passes on the helpers that build
 * such documents.
 */
import { useMemo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { AnimationView } from '#native/views/animation';
import * as lottie from './lottie';

/** Draws animations. */
export { lottie };
export type LottieDocument = lottie.LottieDocument;

interface VectorAnimationProps {
  /** Without one the place stays empty. */
  animation?: LottieDocument;
  fit?: 'contain' | 'cover';
  style?: StyleProp<ViewStyle>;
}

/** Plays an animation again and again. */
export function VectorAnimation({ animation, fit, style }: VectorAnimationProps) {
  // The native view takes text. The text is made anew for each new object, so callers do well to
  // keep one document object across renders.
  const document = useMemo(() => animation && JSON.stringify(animation), [animation]);
  return (
    <View style={[clipping, style]}>
      {document && <AnimationView document={document} fit={fit} autoPlay loop style={filling} />}
    </View>
  );
}

const clipping = { overflow: 'hidden' } as const;
/**
 * Laid out absolutely, the animation gives the box no size; that has to come from style.
 */
const filling = { position: 'absolute', left: 0, right: 0, top: 0, bottom: 0 } as const;
