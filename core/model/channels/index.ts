export * from './channel-info';
export * from './channel-kinds';
export * from './channel-name';
export * from './folder-sorts';
export * from './smart-channels';
export * from './sort-channels';
