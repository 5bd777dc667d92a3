export { useMarkerEvents } from './marker-events';
export { MarkerSync, useLoadMarkers } from './marker-sync';
