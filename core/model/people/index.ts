export * from './email-address';
export * from './team-info';
export * from './user-preference';
export * from './user-profile';
