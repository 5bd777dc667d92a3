import type { DevicePlatform } from './toolkit/platform';

export interface Device {
  /** Each device has its own storage, although all share the origin of the page. */
  readonly name: string;
  readonly platform: DevicePlatform;
  readonly model: string;
  /** The size of a phone in points; a tablet takes the size of the window. */
  readonly screen?: { readonly width: number; readonly height: number };
  readonly language: string;
  readonly country: string;
}

export const devices = {
  ipad: { model: 'iPad13,18', platform: { os: 'ios', isPad: true, version: '18.2' } },
  iphone: {
    model: 'iPhone15,4',
    platform: { os: 'ios', isPad: false, version: '18.2' },
    screen: { width: 393, height: 852 },
  },
  android: {
    model: 'Pixel 8',
    platform: { os: 'android', isPad: false, version: '35' },
    screen: { width: 412, height: 915 },
  },
} as const satisfies Record<string, Pick<Device, 'model' | 'platform' | 'screen'>>;

export type DeviceName = keyof typeof devices;

const isDeviceName = (name: string): name is DeviceName => Object.hasOwn(devices, name);

/** The device that the address of the page asks for: `?device=ipad|iphone|android&lang=en|zh`. */
export function chooseDevice(address: string): Device {
  const query = new URL(address).searchParams;
  const name = query.get('device') ?? 'ipad';
  if (!isDeviceName(name)) {
    const names = Object.keys(devices).join(', ');
    throw new Error(`There is no device "${name}"; choose one of ${names}.`);
  }
  const language = query.get('lang') ?? 'en';
  return { name, ...devices[name], language, country: language === 'zh' ? 'CN' : 'US' };
}
