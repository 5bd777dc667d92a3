export * from './cancelable-task';
export * from './delay';
export * from './rate-limits';
export * from './read-cache-entry';
export * from './retry';
export * from './serial-task-looper';
export * from './token-source';
