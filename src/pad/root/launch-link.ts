import { Linking } from 'react-native';
import { Log, withoutQuery } from '#core';
import { plimModule } from '#native/plim';

const activityAddress = () =>
  new Promise<string | null>((resolve) =>
    plimModule.getUserActivityWebURL((address) => resolve(address || null)),
  );

/** The link that started the application, or else the web address that did. */
export async function getLaunchLink(): Promise<string | null> {
  const link = (await Linking.getInitialURL()) || (await activityAddress());
  Log.info('Get initial URL:', link && withoutQuery(link));
  return link;
}
