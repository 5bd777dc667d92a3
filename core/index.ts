/** The one entry through which everything above reaches the shared core. */

export * from './base/analytics';
export * from './base/annotation-debug';
export * from './base/app-manager';
export * from './base/asserts';
export * from './base/build-settings';
export * from './base/event-bus';
export * from './base/log';
export * from './base/query';
export * from './base/resource-urls';
export * from './base/server-config';
export * from './model/test-ids';
