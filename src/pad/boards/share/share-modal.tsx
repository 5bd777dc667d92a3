import { useEffect, useState } from 'react';
import { BoardPermissions, getActiveBoardPermission, makePerformer } from '#core';
import { useActiveChannel, useEffectFlag } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { FastModal, showFastModal, useOnChange } from '../../kit';
import { renameBoard } from '../names/rename-board';
import type { ShareData } from './share-data';
import { ShareModalBody } from './share-modal-body';
import { ShareRenameModal } from './share-rename-modal';

interface ShareModalProps {
  /** The dialog is shown for as long as there is something to share. */
  shareData: ShareData | null;
  onRequestClose: () => void;
}

type Step = 'naming' | 'sharing';

/** The user is asked once for the name of a board, and only who may change it. */
const useFirstStep = makePerformer(async ({ getState }, { type }: ShareData): Promise<Step> => {
  const skippedIds = await StorageManager.getSkipNameBoardIds();
  const { boardId, boardName } = getState().channel.activeBoard;
  const isNamed = type !== 'activeBoard' || boardName || skippedIds.includes(boardId);
  const mayName = getActiveBoardPermission(getState()) === BoardPermissions.WRITE;
  return isNamed || !mayName ? 'sharing' : 'naming';
});

const useRename = makePerformer((store, text: string) => {
  const { activeBoard } = store.getState().channel;
  const name = text.trim();
  if (name && activeBoard.boardId) renameBoard(store, activeBoard, name);
});

const useSkipNaming = makePerformer(async ({ getState }) => {
  const { boardId } = getState().channel.activeBoard;
  const skippedIds = await StorageManager.getSkipNameBoardIds();
  StorageManager.saveSkipNameBoardIds([...skippedIds, boardId]);
});

/** Invites people to a board or folder, by their addresses, a link or a join code. */
export function ShareModal({ shareData, onRequestClose }: ShareModalProps) {
  const [step, setStep] = useState<Step>();
  const findFirstStep = useFirstStep();
  const rename = useRename();
  const skipNaming = useSkipNaming();
  const activeChannel = useActiveChannel();
  // Here and not in the modals: who is taken elsewhere has not refused to name the board.
  useOnChange(useEffectFlag(), onRequestClose);

  useEffect(() => {
    if (!shareData) return;
    let isCurrent = true;
    findFirstStep(shareData).then((first) => {
      if (isCurrent) setStep(first);
    });
    return () => {
      isCurrent = false;
      setStep(undefined);
    };
  }, [shareData, findFirstStep]);

  const folder = {
    activeBoard: undefined,
    activeFolder: activeChannel,
    selectedFolder: shareData?.type === 'selectedFolder' ? shareData.folder : undefined,
  }[shareData?.type ?? 'activeBoard'];
  return (
    <>
      <ShareRenameModal
        visible={step === 'naming'}
        onConfirmPress={(name) => {
          rename(name);
          setStep('sharing');
        }}
        onSkipPress={() => {
          void skipNaming();
          setStep('sharing');
        }}
      />
      <FastModal visible={step === 'sharing'} animationType="slide" onRequestClose={onRequestClose}>
        {shareData && (
          <ShareModalBody
            folder={folder}
            lastRequestCodeInfo={
              shareData.type === 'activeBoard' ? shareData.lastRequestCodeInfo : null
            }
            onRequestClose={onRequestClose}
          />
        )}
      </FastModal>
    </>
  );
}

/** Opens the dialog for whoever has no place for it among their views. */
export const showShareModal = (shareData: ShareData): void =>
  showFastModal(({ hide }) => <ShareModal shareData={shareData} onRequestClose={hide} />, {
    // The dialog inside brings its own.
    allowBackgroundInteractive: false,
  });
