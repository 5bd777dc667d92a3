export { useMarkerEvents } from './marker-events';
export { MarkerSync } from './marker-sync';
