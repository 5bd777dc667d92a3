import { DriveRequestError } from '../model/drives/drive-request-error';

/** How Box refuses what it has no room for. */
export const fullBox = new DriveRequestError('box', {
  response: { status: 403, data: { code: 'storage_limit_exceeded' } },
});
