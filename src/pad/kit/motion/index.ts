export {
  getSpringConfig,
  springConfig,
  springTo,
  useNativeDriver,
} from '#common/kit';
export { animationConfigs } from './layout-animations';
export { slidingPlace, slidingWidth } from './sliding-width';
export { useLoop } from './use-loop';
