import { withQuery } from '#common/links/with-query';
import { buildUrl, getServerConfig } from '#core';
import type { DeviceRegistration } from '../../accessors';
import type { ThirdPartyTypes } from './types';

/** What the device is registered as, if the service is to hand its boards over to the account. */
export type SentDevice = Partial<DeviceRegistration>;

const fields = ({ deviceId, deviceToken }: SentDevice) => ({
  app: 'ipad',
  device_id: deviceId,
  device_token: deviceToken,
});

type WebProvider = Exclude<ThirdPartyTypes, 'apple' | 'wechat'>;

export const providerPage = (provider: WebProvider, device: SentDevice) =>
  buildUrl(getServerConfig().restBaseUrl, `/oauth/r/${provider}`, fields(device));

export const ssoPage = (address: string, device: SentDevice): string =>
  withQuery(address, fields(device));
