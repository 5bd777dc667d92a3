export { useNativeDriver } from './driver';
export { animationConfigs } from './layout-animations';
export { slidingPlace, slidingWidth } from './sliding-width';
export {
  getSpringConfig,
  type SpringShape,
  springConfig,
  springIn,
  springOut,
  springTo,
} from './spring';
