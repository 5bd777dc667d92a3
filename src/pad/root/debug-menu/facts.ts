import { useEffect, useEffectEvent, useState } from 'react';
import { deviceInfo } from '#common/device-info';
import { guestSocketHandler, Log, type SocketState } from '#core';
import { usePadResponsiveLayout } from '../../kit';

export function useSocketState(): Partial<SocketState> {
  const [state, setState] = useState<Partial<SocketState>>({});
  useEffect(() => {
    guestSocketHandler.on('state_changed', setState);
    return () => {
      guestSocketHandler.removeListener('state_changed', setState);
    };
  }, []);
  return state;
}

/** What the device says of itself. It is long in one place, which is of no help here. */
export function useDeviceText() {
  const { windowWidth: width, windowHeight: height } = usePadResponsiveLayout();
  const [deviceText, setDeviceText] = useState('');
  const readDevice = async () => {
    try {
      const facts = { ...(await deviceInfo.getDeviceInfo()), width, height };
      const shown = { ...facts, 'info.plist': '-需要查看请打开此处代码-' };
      setDeviceText(JSON.stringify(shown, null, 4));
    } catch (error) {
      Log.debug('DeviceInfoTool.getDeviceInfo() catch error', error);
    }
  };
  const readAgain = useEffectEvent(readDevice);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text tells the window's size
  useEffect(() => {
    readAgain();
  }, [width, height]);
  return { deviceText, readDevice };
}
