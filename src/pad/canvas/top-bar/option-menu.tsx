/*
 * Chooses the controls for the people on a board by three things: the kind of board, the width at
 * hand, and whether the user is in a presentation. A narrow window has no group at all, except for
 * the presentation control while a presentation is on. State that must outlast the buttons is held
 * in OptionMenu, not in them.
 */
import type { RefObject } from 'react';
import { StyleSheet, type View } from 'react-native';
import { isOfflineBoard, isPlimSource, makeReader } from '#core';
import { usePresentationState } from '../../accessors';
import { ResponsiveTypes, usePadResponsiveLayout, useResponsiveType } from '../../kit';
import { Avatars } from '../following';
import { StickerPanelButton } from '../stickers';
import { BarGroup } from './bar-controls';
import { CommentButton } from './comment-button';
import { InviteButton, useInvitation } from './invite-button';
import { OfflineMark } from './offline-mark';
import { PresentationControl } from './presentation/presentation-control';
import { CanvasSettingsDropdown } from './settings-menu';

/**
 * Offline is told by the id of the board and the service by its source, so neither answer follows
 * from the other.
 */
const useBoardKind = makeReader(({ channel: { activeBoard } }) => ({
  isOffline: isOfflineBoard(activeBoard.boardId),
  isDeleted: activeBoard.isDeleted,
  isOnService: isPlimSource(activeBoard.source),
}));

interface OptionMenuProps {
  isMirrored: boolean;
  /**
   * Holds a view only while PresentationControl shows that somebody else presents, so readers must
   * expect null.
   */
  presentingMarkRef: RefObject<View | null>;
}

/** The people on the board, and what is done together with them. */
export function OptionMenu({ isMirrored, presentingMarkRef }: OptionMenuProps) {
  const { presentationOn } = usePresentationState();
  const { isOffline, isDeleted, isOnService } = useBoardKind();
  const { isSmallWidthAndSideShown } = usePadResponsiveLayout();
  const isNarrow = useResponsiveType() === ResponsiveTypes.Narrow;
  // Called above the choice of groups, so that an open dialog stays when the button that opened it
  // goes.
  const { invite, dialog } = useInvitation();
  const isInUse = !presentationOn && !isDeleted;
  // Covers starting and joining only. On a deleted board it is false, yet the control is still
  // drawn while presentationOn holds.
  const mayPresent = !isSmallWidthAndSideShown && !isDeleted && isOnService;
  return (
    <>
      {dialog}
      {isNarrow && presentationOn && (
        <BarGroup style={isMirrored && styles.mirrored}>
          <PresentationControl markRef={presentingMarkRef} />
        </BarGroup>
      )}
      {!isNarrow && (
        <BarGroup style={isMirrored && styles.mirrored}>
          {isOffline ? <OfflineMark /> : <Avatars />}
          {isInUse && !isSmallWidthAndSideShown && <InviteButton onPress={invite} />}
          {isInUse && isOnService && (
            <>
              <StickerPanelButton />
              <CommentButton />
            </>
          )}
          {/* There is no other way out of a presentation, which the side panel begins on any canvas. */}
          {(presentationOn || mayPresent) && <PresentationControl markRef={presentingMarkRef} />}
          {!presentationOn && <CanvasSettingsDropdown />}
        </BarGroup>
      )}
    </>
  );
}

/**
 * Turns the order round on the screen, while the controls stay in one order in the code.
 */
const styles = StyleSheet.create({ mirrored: { flexDirection: 'row-reverse' } });
