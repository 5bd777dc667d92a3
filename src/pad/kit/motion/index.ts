export {
  getSpringConfig,
  type SpringShape,
  springConfig,
  springIn,
  springOut,
  springTo,
  useNativeDriver,
} from '#common/kit';
export { animationConfigs } from './layout-animations';
export { slidingPlace, slidingWidth } from './sliding-width';
export { useLoop } from './use-loop';
