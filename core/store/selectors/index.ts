// What is read of the state in more than one place. A name that ends in `OrMock` always gives a
// record: one that says nothing stands in while the state has none.
export * from './asked-place';
export * from './boards';
export * from './channels';
export * from './page-turns';
export * from './pages';
export * from './teams';
export * from './user';
