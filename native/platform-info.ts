import { nativeModule } from './lookup';

export interface PlatformConstants {
  /** The raw identifier of the model. */
  readonly deviceType: string;
  /** Major, minor and patch number joined by points. */
  readonly appVersion: string;
  readonly osVersion: string;
  readonly language?: string;
  readonly country?: string;
}

export interface DeviceFacts {
  readonly deviceType: string;
  readonly osVersion: string;
  readonly [fact: string]: unknown;
}

export interface PlatformInfo {
  getConstants(): PlatformConstants;
  /** The version as one number; iOS hosts don't give it. */
  readonly appVersionNum?: number;
  getDeviceInfo(): Promise<DeviceFacts>;
  makeCrash(): void;
}

export const platformInfo = nativeModule('PlatformInfo');
