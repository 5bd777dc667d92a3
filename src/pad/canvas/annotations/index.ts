export { deleteAnnotation } from '#common/annotations/requests';
export * from '#common/annotations/unattached';
export { filterMarkers } from '#common/canvas/filter-markers';
export { orTell } from './failures';
export * from './select-annotation';
export * from './stickers';
export * from './threads';
