import { useEffect, useEffectEvent, useState } from 'react';
import { anotherTry } from '../../base/async/another-try';
import { isUnanswered, TaskError } from '../../base/errors';
import { Log } from '../../base/logging/log';
import {
  isNetDriveEqual,
  isRefused,
  LocalDrive,
  MockNetDrive,
  type NetDriveInterface,
  type NetDriveSetupConfig,
  netDriveApi,
} from '../../drives';
import { oauthPlatforms } from '../../model/drives/constants';
import { DriveRequestError } from '../../model/drives/drive-request-error';

/** Dialogs stay open when one of these is picked, for more to come. */
export const STAY_OPEN_FILE_TYPE: readonly string[] = [
  'image/jpeg',
  'image/png',
  'image/webp',
  'image/gif',
];

/** Who has seen nothing of a drive yet may choose another one instead. */
const TRIES_TO_OPEN = 3;

type Choices = Omit<NetDriveSetupConfig, 'requestPerm'> & { onError?: (error: unknown) => void };

/** The drive for what is chosen in a dialog; until it is set up, the one before. */
export function useNetDriveSetup({ onError, ...choices }: Choices): NetDriveInterface {
  const { provider, mimeTypeFilter, driveMode, platform, localDriveAdapter } = choices;
  // Keyboards end the words that they complete with a space.
  const keyword = choices.keyword?.trim();
  const [placeholder] = useState(() => new MockNetDrive(undefined, { provider: 'mock' }));
  const [drive, setDrive] = useState<NetDriveInterface>(placeholder);

  /** A drive that comes late may be one that is no longer asked for. */
  const accept = useEffectEvent((ready: NetDriveInterface) => {
    const hasNoChoice = ready instanceof MockNetDrive || ready instanceof LocalDrive;
    const isWanted = hasNoChoice
      ? ready.setupConfig.provider === provider
      : isNetDriveEqual(ready, { ...choices, keyword });
    if (isWanted) setDrive(ready);
  });
  /** Every letter of a search sets the drive up anew, which one lost answer must not end. */
  const isWorthAnotherTry = useEffectEvent((error: unknown, failures: number) =>
    drive.provider === provider
      ? isUnanswered(error) || (error instanceof DriveRequestError && !isRefused(error))
      : isUnanswered(error) && failures < TRIES_TO_OPEN,
  );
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
    const setUp = async () => {
      for (let failures = 1; isAskedFor; failures += 1) {
        try {
          return accept(await netDriveApi.netDriveSetup(config, false, isInWeb));
        } catch (error) {
          if (!isAskedFor) return;
          if (!isWorthAnotherTry(error, failures)) return fail(error);
          await anotherTry(failures);
        }
      }
    };
    void setUp();
    return () => {
      isAskedFor = false;
    };
  }, [provider, mimeTypeFilter, driveMode, platform, keyword, localDriveAdapter]);
  return drive;
}
