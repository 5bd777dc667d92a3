import { uuidv4 } from '../../base/random';

const hexadecimalId = () => uuidv4().replaceAll('-', '');

/** For folders that a drive or the device keeps. */
export const genDriveUUID = (provider: string) => `${provider.toUpperCase()}__${hexadecimalId()}`;

/** For boards and pages that are made on the device. */
export const genOfflineUUID = () => `OFFLINE__${hexadecimalId().slice(0, 20)}`;

export const getDefaultFolderId = (userId: string, provider: string) =>
  `${provider.toUpperCase()}__${userId}df`;

export const getPrivateFolderId = (userId: string, provider: string) =>
  `${provider.toUpperCase()}__${userId}pf`;
