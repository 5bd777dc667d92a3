import { useEffect, useState } from 'react';
import {
  AsyncStates,
  actions,
  boardTypes,
  type DriveSource,
  EventNames,
  isPlimSource,
  MockNetDrive,
  NetDrive,
  useAppDispatch,
  useNetDriveSetup,
} from '#core';
import { useActiveBoard, useAuthState } from '../../accessors';
import { useBusEvent } from '../../kit';
import { collectionsOf } from '../finder/collections';

const imageTypes = ['image/png', 'image/jpeg', 'image/gif'];
const pdfAndImageTypes = ['application/pdf', ...imageTypes];

/** Only the service makes pages of a PDF, and a template has but one. */
function useTypes(): readonly string[] {
  const { activeBoard } = useActiveBoard();
  const isTemplate = activeBoard.boardType === boardTypes.TEMPLATE;
  return isTemplate || !isPlimSource(activeBoard.source) ? imageTypes : pdfAndImageTypes;
}

/** Whoever has signed out has no drives any more. */
function useHasNoDrives(): boolean {
  const { authState, isMobileLoggedIn } = useAuthState();
  return isMobileLoggedIn || authState === AsyncStates.IDLE;
}

/** The drive that is browsed for imports. It outlives the dialog, which opens on it again. */
export function useImportDrive() {
  const dispatch = useAppDispatch();
  const [provider, setProvider] = useState<DriveSource | ''>('');
  const [searchText, setSearchText] = useState('');
  const [loading, setLoading] = useState(false);
  const [showAnimated, setShowAnimated] = useState(false);
  const [activeDriveMode, setActiveDriveMode] = useState<NetDrive.DriveModes>(
    NetDrive.DriveModes.MY_DRIVE,
  );
  const netDrive = useNetDriveSetup({
    provider: provider || 'mock',
    mimeTypeFilter: useTypes(),
    driveMode: activeDriveMode,
    platform: NetDrive.oauthPlatforms.IPAD,
    keyword: searchText,
    onError: () => setProvider(''),
  });

  const hasNoDrives = useHasNoDrives();
  useEffect(() => {
    if (hasNoDrives) setProvider('');
  }, [hasNoDrives]);
  useBusEvent(EventNames.DISCONNECT_SOURCE, (source) => {
    if (source === provider) setProvider('');
  });
  useEffect(() => {
    if (!(netDrive instanceof MockNetDrive)) dispatch(actions.source.sagaUpdateConnectedSource());
  }, [netDrive, dispatch]);

  /** Chosen, but not there yet: the user may still have to consent. */
  const isSettingUp = provider !== '' && netDrive.provider !== provider;
  return {
    browse(source: DriveSource) {
      setProvider(source);
      setShowAnimated(true);
      // Another drive may have been left elsewhere, and this one may not offer a way back.
      setActiveDriveMode(NetDrive.DriveModes.MY_DRIVE);
    },
    /** Something else is shown, which a drive that is still being set up must not cover. */
    leave: () => setProvider(''),
    /** When the dialog closes, the drive stays where it is, at its root, unless it is still awaited. */
    rest() {
      if (isSettingUp) setProvider('');
      setShowAnimated(false);
      setActiveDriveMode(NetDrive.DriveModes.MY_DRIVE);
    },
    isSettingUp,
    finder: provider !== '' &&
      netDrive.provider === provider && {
        provider,
        setProvider,
        searchText,
        setSearchText,
        netDrive,
        activeDriveMode,
        setActiveDriveMode,
        collections: collectionsOf(netDrive),
        showAnimated,
        setShowAnimated,
        loading,
        setLoading,
      },
  };
}
