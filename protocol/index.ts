// Hosts and the service also have the files of boards and the device's database.
export * from './board-file';
export * from './gen/board-archive';
export * from './gen/local-cache';
export * from './gen/local-cache-message';
export * from './on-devices';
