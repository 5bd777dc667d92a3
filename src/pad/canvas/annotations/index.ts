export * from '#common/annotations/unattached';
export { filterMarkers } from '#common/canvas/filter-markers';
export * from './select-annotation';
export * from './stickers';
export * from './threads';
