export * from './brushes';
export * from './canvas';
export * from './home';
export * from './session';
export * from './settings';
