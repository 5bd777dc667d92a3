/** Drawings of the pens that people choose in the toolbar. */

export { penParts, type Thickness, thicknesses } from './measures';
export { MiniEraserSvg, MiniMarkerSvg, MiniPenSvg } from './mini-pens';
export { RealEraserSvg, RealMarkerSvg, RealPenSvg } from './real-pens';
