import type { RefObject } from 'react';
import { StyleSheet, type View } from 'react-native';
import { isOfflineBoard, isPlimSource, makeReader } from '#core';
import { usePresentationState } from '../../accessors';
import { ResponsiveTypes, usePadResponsiveLayout, useResponsiveType } from '../../kit';
import { Avatars } from '../following';
import { StickerPanelButton } from '../stickers';
import { BarGroup } from './bar-controls';
import { CommentButton } from './comment-button';
import { InviteButton } from './invite-button';
import { OfflineMark } from './offline-mark';
import { PresentationControl } from './presentation/presentation-control';
import { CanvasSettingsDropdown } from './settings-menu';

const useBoardKind = makeReader(({ channel: { activeBoard }, source }) => ({
  isOffline: isOfflineBoard(activeBoard.boardId),
  isDeleted: activeBoard.isDeleted,
  isOnService: isPlimSource(source.source) && isPlimSource(activeBoard.source),
}));

interface OptionMenuProps {
  isMirrored: boolean;
  presentingMarkRef: RefObject<View | null>;
}

/** The people on the board, and what is done together with them. */
export function OptionMenu({ isMirrored, presentingMarkRef }: OptionMenuProps) {
  const { presentationOn } = usePresentationState();
  const { isOffline, isDeleted, isOnService } = useBoardKind();
  const { isSmallWidthAndSideShown } = usePadResponsiveLayout();
  const isNarrow = useResponsiveType() === ResponsiveTypes.Narrow;
  const isInUse = !presentationOn && !isDeleted;
  if (isNarrow) {
    // There is no other way out of a presentation.
    return presentationOn ? (
      <BarGroup style={isMirrored && styles.mirrored}>
        <PresentationControl markRef={presentingMarkRef} />
      </BarGroup>
    ) : null;
  }
  return (
    <BarGroup style={isMirrored && styles.mirrored}>
      {isOffline ? <OfflineMark /> : <Avatars />}
      <InviteButton isShown={isInUse && !isSmallWidthAndSideShown} />
      {isInUse && isOnService && (
        <>
          <StickerPanelButton />
          <CommentButton />
        </>
      )}
      {!isSmallWidthAndSideShown && !isDeleted && isOnService && (
        <PresentationControl markRef={presentingMarkRef} />
      )}
      {!presentationOn && <CanvasSettingsDropdown />}
    </BarGroup>
  );
}

const styles = StyleSheet.create({ mirrored: { flexDirection: 'row-reverse' } });
