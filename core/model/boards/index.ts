export * from './board-info';
export * from './page-info';
export * from './restrictions';
export * from './sharing';
export * from './sort-types';
export * from './sources';
