import { useEffect, useState } from 'react';
import { Platform, Settings } from 'react-native';
import { isOfflineBoard, topbarTestIds, useActiveBoardId } from '#core';
import { PadEventNames } from '../../accessors';
import type { JoinCodeInfo, ShareData } from '../../boards/share/share-data';
import { ShareModal } from '../../boards/share/share-modal';
import { T } from '../../i18n';
import { fixedColors, useBusEvent, WHITE } from '../../kit';
import { ShareSecureModal } from '../offline/share-secure-modal';
import { BarAction } from './bar-controls';

/** Organizations that manage their devices can keep people from sharing. */
function isSharingOff(): boolean {
  if (Platform.OS !== 'ios') return false;
  const managed: unknown = Settings.get('com.apple.configuration.managed');
  return (managed as { DisableShareCanvas?: unknown } | undefined)?.DisableShareCanvas === true;
}

/** The join code of the open board that was last asked for, to be shown again while it holds. */
function useLastJoinCode(): JoinCodeInfo | null {
  const activeBoardId = useActiveBoardId();
  const [lastCode, setLastCode] = useState<JoinCodeInfo | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it lets people onto one board only
  useEffect(() => setLastCode(null), [activeBoardId]);
  useBusEvent(PadEventNames.SHARED_CODE_REQUEST, (code, boardId) => {
    if (boardId === activeBoardId) setLastCode({ time: Date.now(), code });
  });
  return lastCode;
}

/** Lets other people onto the open board. Its dialog stays where there is no room for the button. */
export function useInvitation() {
  const isOffline = isOfflineBoard(useActiveBoardId());
  const lastRequestCodeInfo = useLastJoinCode();
  const [shareData, setShareData] = useState<ShareData | null>(null);
  const Dialog = isOffline ? ShareSecureModal : ShareModal;
  return {
    invite: () => setShareData({ type: 'activeBoard', lastRequestCodeInfo }),
    dialog: <Dialog shareData={shareData} onRequestClose={() => setShareData(null)} />,
  };
}

export function InviteButton({ onPress }: { onPress: () => void }) {
  if (isSharingOff()) return null;
  return (
    <BarAction
      testID={topbarTestIds.share}
      text={T('default-invite')}
      ground={fixedColors.mainOnCanvas}
      color={WHITE}
      onPress={onPress}
    />
  );
}
