export * from './analytics';
export * from './event-bus';
