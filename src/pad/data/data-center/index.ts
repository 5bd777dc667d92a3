export { dataController } from './data-controller';
export { folderListOf, outdatedLists, useIsOutdated } from './outdated-lists';
