/*
 * Draws the pill that tells whom the user follows or who follows them, with a dropdown of guests
 * and buttons for what can be done. Text, rows and actions come from separate hooks over the same
 * follow state, and FollowBar puts them together. The text decides whether there is a pill at all;
 * the rows decide whether it opens. Both hooks test a followed presenter first, then a followed
 * guest, then the user's own call, so the sentence and the list agree.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFollowInfo } from '#core';
import { useEffectFlag, usePresentationState } from '../../../accessors';
import {
  Dropdown,
  DropdownArrow,
  DropdownLine,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  usePadResponsiveLayout,
  useThemeDesign,
} from '../../../kit';
import { SharedDynamicSvg } from '../../../kit/icons';
import { FollowDropdownRow } from '../../following/follow-rows';
import { useBoardGuestAvatarsInfo } from '../../following/guest-avatars';
import { FollowActionButton, useFollowActions } from './follow-actions';
import { type FollowBarText, useFollowBarText } from './follow-bar-text';

/** Whom the user follows, or who follows the user. */
export function FollowBar() {
  const { themeColors, themeStyles } = useThemeDesign();
  const { followPaused } = useFollowInfo();
  const followActions = useFollowActions();
  const text = useFollowBarText();
  // The rows are built as an array and not as a component, because their number also disables the
  // dropdown and hides its icon.
  const rows = useFollowRows();
  const effectFlag = useEffectFlag();
  // The menu is placed by the whole pill, not by the trigger, which ends where the action buttons
  // begin. The pill must not be collapsable, or Android could drop its native view and leave
  // nothing to measure.
  const pill = useRef<View>(null);
  // This return has to stay below the hooks, which must run in the same order whether or not there
  // is a text.
  if (!text) return null;
  const colors = {
    backgroundColor: themeColors.background_1,
    borderColor: followPaused ? themeColors.status_red : themeColors.background_5,
  };
  // Red stands for paused and green for following that goes on; the border turns red along with
  // the dot.
  const dot = followPaused ? themeColors.status_red : themeColors.status_green;
  return (
    <View ref={pill} collapsable={false} style={[styles.pill, colors]}>
      <Dropdown
        position="bottom"
        offset={{ x: 0, y: 12 }}
        triggerMeasureRef={pill}
        scrollable
        containerStyle={[themeStyles.dropdownScrollable, styles.menu]}
        effectFlag={effectFlag}
        additionView={<DropdownArrow />}
        disabled={rows.length === 0}
        trigger={
          <Touchable style={styles.trigger}>
            <View style={[styles.dot, { backgroundColor: dot }]} />
            <Texts text={text} hasActions={followActions.length > 0} />
            {rows.length > 0 && <SharedDynamicSvg fill={themeColors.fill_1} width={20} />}
          </Touchable>
        }
      >
        {rows}
      </Dropdown>
      {followActions.map((action) => (
        <FollowActionButton key={action.text} {...action} />
      ))}
    </View>
  );
}

interface TextsProps {
  /**
   * FollowBar has already returned when there is no text, so undefined is ruled out here.
   */
  text: NonNullable<FollowBarText>;
  hasActions: boolean;
}

/** Where there is little room, what can be done counts for more than whole sentences. */
function Texts({ text, hasActions }: TextsProps) {
  const { themeColors } = useThemeDesign();
  const { isSmallWidth } = usePadResponsiveLayout();
  const color = { color: themeColors.fill_1 };
  // The title exists in one of the two shapes only, so this check also tells TypeScript which one
  // is left below.
  if ('title' in text) {
    return <ThemedText value={text.title} numberOfLines={1} style={[textStyles.note, color]} />;
  }
  // A wide bar shows all three parts. A narrow one drops the end, and with action buttons beside
  // it the name too, so that just the start remains.
  const { start, name, end } = text;
  return (
    <>
      <ThemedText value={start} numberOfLines={1} style={[styles.firm, color]} />
      {!(isSmallWidth && hasActions) && (
        <ThemedText value={name} numberOfLines={1} style={[styles.name, color]} />
      )}
      {!isSmallWidth && end !== '' && (
        <ThemedText value={end} numberOfLines={1} style={[styles.firm, color]} />
      )}
    </>
  );
}

/** Everybody on the board while the user calls them, and otherwise the one who is followed. */
function useFollowRows() {
  const { presentationOn } = usePresentationState();
  const { spotlightMeStart, followGuestId } = useFollowInfo();
  const guests = useBoardGuestAvatarsInfo();
  const { followeeGuestAvatars: followers, notFolloweeGuestAvatars: others } = guests;
  const { presenterGuestAvatar: presenter, followGuestAvatar: followed } = guests;
  // With a followed presenter the list is empty, so the pill shows its text but doesn't open.
  if (presenter && presenter.data.guestId === followGuestId) return [];
  if (followed) return [<FollowDropdownRow key="followed" guestAvatar={followed} hideAvatar />];
  // Without a call by the user there is nobody to list, and a call that no one has answered lists
  // nobody either unless a presentation is on.
  if (!spotlightMeStart || (followers.length === 0 && !presentationOn)) return [];
  // Two followers and three others give six entries: two rows, a line and three rows. The line
  // needs guests on both sides of it.
  return [
    ...followers.map((guest) => (
      <FollowDropdownRow
        key={guest.data.guestId}
        guestAvatar={guest}
        actionType={presentationOn ? 'joined' : 'following'}
      />
    )),
    ...(followers.length > 0 && others.length > 0 ? [<DropdownLine key="line" />] : []),
    ...others.map((guest) => (
      <FollowDropdownRow key={guest.data.guestId} guestAvatar={guest} actionType="none" />
    )),
  ];
}

/**
 * The pill grows with its text up to the full width of its parent, and the trigger is the part
 * that may shrink, while the action buttons keep their width.
 */
const styles = StyleSheet.create({
  pill: {
    height: 40,
    minWidth: 80,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.xs,
    borderWidth: 1,
    borderRadius: radius.round,
  },
  menu: { maxWidth: 350, maxHeight: 640 },
  trigger: {
    height: '100%',
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    paddingHorizontal: space.xs,
  },
  dot: { width: 8, height: 8, marginRight: space.xxs, borderRadius: radius.round },
  firm: { flexShrink: 0, ...textStyles.note },
  name: { ...textStyles.note, fontWeight: '500' },
});
