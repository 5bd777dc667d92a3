import { defaultMimeTypeFilter } from '../../model/drives/constants';
import { UNKNOWN_TYPE } from './mime-types';

/** For a drive that keeps boards: their files have no endings, and the index is JSON. */
export const DriveMimeTypeFilter: readonly string[] = ['application/json', UNKNOWN_TYPE];

export const RezirereMimeTypeFilter = defaultMimeTypeFilter;

export const ImageReplaceMimeTypeFilter: readonly string[] = defaultMimeTypeFilter.filter((type) =>
  type.startsWith('image/'),
);
