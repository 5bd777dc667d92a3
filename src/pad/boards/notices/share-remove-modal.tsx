/*
 * Asks before a person is removed from a shared board or folder, or leaves it.
 * `confirmShareRemoval` opens the question as a dialog, and `textsOf` picks its words from two
 * independent choices: who goes, and what is shared.
 */
import { type BoardInfo, type BoardMember, type ChannelInfo, useIsHomeVisible } from '#core';
import { T } from '../../i18n';
import { DoubleConfirm, showDialog, useOnChange } from '../../kit';

/**
 * `isFolderSharing` tells the two apart: a folder has a `name` and maybe a team, a board has a
 * `boardName`. Leaving the flag out means a board.
 */
type Shared =
  | { from: Pick<ChannelInfo, 'name' | 'teamId'>; isFolderSharing: true }
  | { from: Pick<BoardInfo, 'boardName'>; isFolderSharing?: false };

/**
 * Whoever leaves by themselves needs no name in the text; for anybody else the name is required.
 */
type Person =
  { isSelf: true; user?: undefined } | { isSelf?: false; user: Pick<BoardMember, 'displayName'> };

type Removal = Shared & Person & { onConfirm: () => void };

export type ShareRemoveModalProps = Removal & { onRequestClose: () => void };

function textsOf(removal: Removal) {
  const { user, isSelf, isFolderSharing } = removal;
  const shared = isFolderSharing ? removal.from.name : removal.from.boardName;
  // `||` lets an empty name fall back as well, which `??` would not.
  const name = shared || T('default-untitled');
  const place = isFolderSharing && removal.from.teamId ? 'workspace' : 'own';
  if (isSelf) {
    return {
      title: T('share-remove-modal-leave-title', { name }),
      info: isFolderSharing
        ? T('share-remove-modal-info-leave-folder', { place })
        : T('share-remove-modal-info-leave-board'),
      positiveText: T('default-leave'),
    };
  }
  // The return above rules out `isSelf`, so `user` is certain to be there.
  const userName = user.displayName;
  return {
    title: T('share-remove-modal-title', { userName, name }),
    info: isFolderSharing
      ? T('share-remove-modal-info-folder', { place, userName })
      : T('share-remove-modal-info-board', { userName }),
    positiveText: T('share-modal-remove'),
  };
}

/** Asks before somebody loses a shared board or folder, by the hand of others or their own. */
export function ShareRemoveModal({ onRequestClose, ...removal }: ShareRemoveModalProps) {
  // Turning to home or away from it closes the question, in either direction, without a removal.
  useOnChange(useIsHomeVisible(), onRequestClose);
  return (
    <DoubleConfirm
      {...textsOf(removal)}
      negativeText={T('default-cancel')}
      positiveCallback={removal.onConfirm}
      onRequestClose={onRequestClose}
    />
  );
}

export const confirmShareRemoval = (removal: Removal) =>
  showDialog(({ hide }) => <ShareRemoveModal {...removal} onRequestClose={hide} />);
