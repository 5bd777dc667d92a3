export * from './actions';
export * from './vocabulary';
