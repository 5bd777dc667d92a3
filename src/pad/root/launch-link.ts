import { Linking } from 'react-native';
import { Log } from '#core';
import { plimModule } from '#native/plim';

const activityAddress = () =>
  new Promise<string | null>((resolve) =>
    plimModule.getUserActivityWebURL((address) => resolve(address || null)),
  );

/** The link that started the application, or the web address that did. */
export async function getLaunchLink(): Promise<string | null> {
  const link = await Linking.getInitialURL();
  const address = await activityAddress();
  const launchLink = link || address;
  // Their queries may hold access tokens.
  Log.info('Get initial URL:', launchLink?.split(/[?#]/, 1)[0]);
  return launchLink;
}
