export { animationConfigs } from './layout-animations';
export { type SpringShape, springConfig, springTo } from './spring';
