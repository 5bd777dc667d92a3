/** What the application itself sends and reads. */
export * from './board-sizes';
export * from './gen/composer';
export * from './gen/content';
export * from './gen/device';
export * from './gen/envelope';
export * from './gen/native-view';
export * from './gen/page-log';
export * from './gen/users';
export { changeAlike, isSame } from './runtime/compare';
export { convert } from './runtime/convert';
export { Reader } from './runtime/reader';
export { Writer } from './runtime/writer';
