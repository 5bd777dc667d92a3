import { LayoutAnimation, type LayoutAnimationConfig } from 'react-native';

const { Types, Properties } = LayoutAnimation;

const spring = (duration: number): LayoutAnimationConfig => ({
  duration,
  create: { type: Types.easeInEaseOut, property: Properties.opacity },
  update: { type: Types.spring, springDamping: 1 },
  delete: { type: Types.easeInEaseOut, property: Properties.opacity },
});

/** How views move to their new places when a layout changes. */
export const animationConfigs = {
  slowSpring: spring(500),
  quickSpring: spring(250),
  /** Toasts come and go by themselves; only the others move. */
  toast: { duration: 250, update: { type: Types.spring, springDamping: 1 } },
} satisfies Record<string, LayoutAnimationConfig>;
