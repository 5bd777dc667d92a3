import { recentListDataToOptions } from './recent-options';
import { searchableStaticOptions, staticOptions } from './static-options';

export * as CreateCanvas from './create-canvas';
export type { RecentCreateOptionList } from './recent-options';

export const createCanvasUtils = {
  staticOptions,
  searchableStaticOptions,
  recentListDataToOptions,
};
