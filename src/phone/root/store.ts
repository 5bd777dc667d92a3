import { startStore } from '#common/start-store';

export const store = startStore('ipad');
