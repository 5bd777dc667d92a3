export * from './blank-defaults';
export * from './delayed-add-images';
export * from './options';
export * from './tables';
export * from './template-sections';
