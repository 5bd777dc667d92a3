/** Automated interface tests find controls by these texts, so odd spellings stay as they are. */
export * from './bottom-bar';
export * from './toolbar';
export * from './topbar';
