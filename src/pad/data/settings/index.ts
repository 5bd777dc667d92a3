export type { BoardLook } from './settings';
export { LOCAL_EMAIL_CACHE_COUNT, StorageManager } from './storage-manager';
