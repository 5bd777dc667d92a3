export { dataController } from './data-controller';
export {
  folderListOf,
  outdatedLists,
  pageListOf,
  useAreOutdated,
  useIsOutdated,
} from './outdated-lists';
export { useMoreTries, useUntilDriveLists } from './use-more-tries';
