export * from './channel-info';
