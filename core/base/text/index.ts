export * from './css-color';
export * from './hash-code';
export * from './line-breaks';
export * from './placeholders';
