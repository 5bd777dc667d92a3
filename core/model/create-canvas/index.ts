/*
 * Bundles the option classes and tables into one namespace, and the functions that list options
 * into one object.
 */
import * as CreateCanvas from './create-canvas';

import { recentListDataToOptions } from './recent-options';
import { searchableStaticOptions, staticOptions } from './static-options';

export type { RecentCreateOptionList } from './recent-options';

export const createCanvasUtils = {
  staticOptions,
  searchableStaticOptions,
  recentListDataToOptions,
};

export { CreateCanvas };
