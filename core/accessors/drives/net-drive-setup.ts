import { useEffect, useEffectEvent, useState } from 'react';
import { TaskError } from '../../base/errors';
import { Log } from '../../base/logging/log';
import {
  isNetDriveEqual,
  LocalDrive,
  MockNetDrive,
  type NetDriveInterface,
  type NetDriveSetupConfig,
  netDriveApi,
} from '../../drives';
import { oauthPlatforms } from '../../model/drives/constants';

/** Dialogs stay open when one of these is picked, for more to come. */
export const STAY_OPEN_FILE_TYPE: readonly string[] = [
  'image/jpeg',
  'image/png',
  'image/webp',
  'image/gif',
];

type Choices = Omit<NetDriveSetupConfig, 'requestPerm'> & { onError?: (error: unknown) => void };

/** The drive for what is chosen in a dialog; until it is set up, the one before. */
export function useNetDriveSetup({ onError, ...choices }: Choices): NetDriveInterface {
  const { provider, mimeTypeFilter, driveMode, platform, keyword, localDriveAdapter } = choices;
  const [placeholder] = useState(() => new MockNetDrive(undefined, { provider: 'mock' }));
  const [drive, setDrive] = useState<NetDriveInterface>(placeholder);

  /** A drive that comes late may be one that is no longer asked for. */
  const accept = useEffectEvent((ready: NetDriveInterface) => {
    const hasNoChoice = ready instanceof MockNetDrive || ready instanceof LocalDrive;
    const isWanted = hasNoChoice
      ? ready.setupConfig.provider === provider
      : isNetDriveEqual(ready, choices);
    if (isWanted) setDrive(ready);
  });
  const fail = useEffectEvent((error: unknown) => {
    Log.debug('The drive cannot be set up: ', error);
    if (error instanceof TaskError && error.isCanceled) return;
    accept(placeholder);
    onError?.(error);
  });

  useEffect(() => {
    const config = { provider, mimeTypeFilter, driveMode, platform, keyword, localDriveAdapter };
    const isInWeb = platform === oauthPlatforms.WEB;
    let isAskedFor = true;
    netDriveApi.netDriveSetup(config, false, isInWeb).then(
      (ready) => accept(ready),
      (error) => {
        if (isAskedFor) fail(error);
      },
    );
    return () => {
      isAskedFor = false;
    };
  }, [provider, mimeTypeFilter, driveMode, platform, keyword, localDriveAdapter]);
  return drive;
}
