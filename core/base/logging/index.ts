export * from './annotation-debug';
export * from './asserts';
export * from './load-time-recorder';
export * from './log';
