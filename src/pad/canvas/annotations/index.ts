export { filterMarkers } from './canvas-filter';
export { deleteAnnotation } from './requests';
export * from './select-annotation';
export * from './stickers';
export * from './threads';
export * from './unattached';
