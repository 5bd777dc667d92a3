/*
 * Shows one of three controls, or none, for the state of presenting on this board.
 * PresentationControl reads the state and hands over to a component for being in a presentation,
 * for starting one, or for joining another's. The order of its tests matters, since each later one
 * relies on those before it.
 */
import type { RefObject } from 'react';
import { StyleSheet, type View } from 'react-native';
import {
  NetStatuses,
  topbarTestIds,
  useCleanMode,
  useSetCleanMode,
  useStartPresentationSpotlightAndStopFollow,
  useStopPresentationSpotlightAndStopFollow,
} from '#core';
import { useEffectFlag, useNetStatus, usePresentationState } from '../../../accessors';
import { T } from '../../../i18n';
import { Dropdown, hideToast, Touchable, useThemeDesign } from '../../../kit';
import { HideUIDynamicSvg, PresentationDynamicSvg, UnhideUIDynamicSvg } from '../../../kit/icons';
import { FollowDropdownHeader, FollowDropdownRow } from '../../following/follow-rows';
import { type GuestAvatarInfo, useBoardGuestAvatarsInfo } from '../../following/guest-avatars';
import { PRESENTATION_TOAST } from '../../following/invitations';
import { BarAction, BarButton, TARGET } from '../bar-controls';
import { PresentingMark } from './presenting-mark';

interface PresentationControlProps {
  /** What a guided tour points at. */
  markRef: RefObject<View | null>;
}

/** Starts and ends a presentation, or lets the user join that of somebody else. */
export function PresentationControl({ markRef }: PresentationControlProps) {
  const { netStatus } = useNetStatus();
  const { presentationOn } = usePresentationState();
  const { presenterGuestAvatar } = useBoardGuestAvatarsInfo();
  // Stands before the test of the network, so that a user who loses the connection can still
  // leave.
  if (presentationOn) return <InPresentation />;
  // Starting and joining are both withheld until the connection is valid.
  if (netStatus !== NetStatuses.Valid) return null;
  // With a presenter on the board the start button gives way to the menu for joining.
  if (!presenterGuestAvatar) return <StartButton />;
  return <OtherPresentation presenter={presenterGuestAvatar} markRef={markRef} />;
}

function StartButton() {
  const start = useStartPresentationSpotlightAndStopFollow();
  return (
    <BarButton
      Icon={PresentationDynamicSvg}
      label={T('presentation', { id: 'start' })}
      testID={topbarTestIds.presentation}
      onPress={() => start()}
    />
  );
}

function InPresentation() {
  const { themeColors } = useThemeDesign();
  // While the interface is hidden the exit is hidden too, so the user first shows the interface
  // and then leaves. PresentationWork switches the clean mode off once the presentation is over.
  const isClean = useCleanMode();
  const setClean = useSetCleanMode();
  // Can take the id of a board, as PresentationWork uses it. The arrow function at the button
  // keeps the press event from being taken for that id.
  const stop = useStopPresentationSpotlightAndStopFollow();
  return (
    <>
      <BarButton
        Icon={isClean ? UnhideUIDynamicSvg : HideUIDynamicSvg}
        label={T('canvas-top-bar', { id: isClean ? 'show-interface' : 'hide-interface' })}
        onPress={() => setClean(!isClean)}
      />
      {!isClean && (
        <BarAction
          testID={topbarTestIds.presentationStop}
          text={T('presentation', { id: 'exit' })}
          ground={themeColors.fill_1}
          color={themeColors.fill_12}
          onPress={() => stop()}
        />
      )}
    </>
  );
}

interface OtherPresentationProps extends PresentationControlProps {
  /**
   * Never missing here, as PresentationControl has already answered the case without a presenter.
   */
  presenter: GuestAvatarInfo;
}

/**
 * The mark opens a menu with one row for the presenter, and joining is left to that row. The ref
 * goes to the mark itself, because PresentationTip measures it.
 */
function OtherPresentation({ presenter, markRef }: OtherPresentationProps) {
  const { themeColors, themeStyles } = useThemeDesign();
  // Serves twice: as the name of a trigger that has no text, and as the heading of the menu.
  const title = T('presentation', { id: 'ongoing' });
  return (
    <Dropdown
      position="bottom-left"
      offset={{ x: 0, y: 4 }}
      scrollable
      containerStyle={[themeStyles.dropdownScrollable, styles.menu]}
      effectFlag={useEffectFlag()}
      trigger={
        <Touchable
          aria-label={title}
          onPress={() => {
            // The invitation would lie over the menu, which offers the same.
            hideToast(PRESENTATION_TOAST);
            return true;
          }}
          style={styles.trigger}
        >
          <PresentingMark ref={markRef} color={themeColors.fill_1} />
        </Touchable>
      }
    >
      <FollowDropdownHeader title={title} />
      <FollowDropdownRow
        guestAvatar={presenter}
        actionType="presentation"
        actionStyle="text"
        hidePage
        hidePermission
      />
    </Dropdown>
  );
}

/**
 * TARGET sizes what can be touched, apart from the smaller box of the mark centred in it.
 */
const styles = StyleSheet.create({
  menu: { maxWidth: 350 },
  trigger: { width: TARGET, height: TARGET, alignItems: 'center', justifyContent: 'center' },
});
