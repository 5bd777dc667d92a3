/** Icons, grids and transitions as the lists of the side panels show them. */

export { backgroundOf, backgrounds } from './backgrounds';
export { useDynamicSvgs } from './dynamic-svgs';
export { EffectMap } from './effect-map';
export { selectedBlueSvg, selectedSvg } from './panel-svgs';
