import { nativeView } from './native-view';

/** A vector animation as the JSON text of its Lottie document. */
export interface AnimationProps {
  document: string;
  fit?: 'contain' | 'cover';
  /** Plays from the start as soon as it shows. */
  autoPlay?: boolean;
  loop?: boolean;
  /** From 0 to 1; shows that moment instead of playing. */
  progress?: number;
  onEnd?(): void;
}

export interface AnimationCommands {
  /** Backwards when `to` lies before `from`. */
  playFrames(range: { readonly from: number; readonly to: number }): void;
  /** Back to the first frame, at rest. */
  reset(options: Readonly<Record<string, never>>): void;
}

export const AnimationView = nativeView<AnimationProps, AnimationCommands>('AnimationView', {
  playFrames: true,
  reset: true,
});
