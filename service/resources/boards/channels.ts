/** The lists that the client keeps beside the folders. */
export const Channel = {
  ALL: 'smart.ALL_BOARDS',
  SEARCH: 'smart.SEARCH',
  PRIVATE: 'smart.PRIVATE_BOARDS',
  SHARED: 'smart.SHARED_WITH_ME',
  DELETED: 'smart.DELETED_BOARDS',
  TEMPLATES: 'smart.TEMPLATES',
} as const;
