export { dataController } from './data-controller';
export {
  folderListOf,
  outdatedLists,
  pageListOf,
  useAreOutdated,
  useIsOutdated,
} from './outdated-lists';
export { useSparingTries, useUntilDriveLists } from './sparing-tries';
