export * from './build-settings';
export * from './query';
export * from './resource-urls';
export * from './server-config';
