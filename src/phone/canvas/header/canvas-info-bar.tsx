/*
 * Draws the bar across the top of the canvas, with a back button, the board's name where
 * PHONE__IOS__ is set, and the faces of the guests. The name only switches a menu on and off:
 * whether it is open is held by the parent, which gets the new value through setSubMenuVisible.
 * The guests pass through three steps: those on the active board are picked, put in a steady
 * order, and cut to the first few with a count for the rest.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { makeReader } from '#core';
import type { Guest } from '#protocol';
import { useBoards } from '../../accessors';
import { T } from '../../i18n';
import { colors, PhoneText, radius, space, Touchable, textStyles } from '../../kit';
import { BackIcon, DownIcon } from '../../kit/icons';
import { useSafeArea } from '../use-safe-area';
import { GuestAvatar } from './guest-avatar';

interface CanvasInfoBarProps {
  clickBackBtn: () => void;
  subMenuVisible: boolean;
  setSubMenuVisible: (isVisible: boolean) => void;
}

/** Leads back, and tells which board this is and who looks at it. */
export function CanvasInfoBar(props: CanvasInfoBarProps) {
  const { clickBackBtn, subMenuVisible, setSubMenuVisible } = props;
  // The inset is added to the height and again as padding, so the content keeps its 48 points
  // below it: an inset of 44 gives a bar of 92 with 44 left free.
  const { top, side } = useSafeArea();
  const { activeBoard } = useBoards();
  return (
    <View style={[styles.bar, { height: HEIGHT + top, paddingTop: top, paddingHorizontal: side }]}>
      <Touchable
        aria-label={T('Navigation', { id: 'Back' })}
        onPress={clickBackBtn}
        style={styles.back}
      >
        <View style={[styles.ground, styles.round]}>
          <BackIcon />
        </View>
      </Touchable>
      {PHONE__IOS__ && (
        <Touchable
          aria-haspopup="menu"
          aria-expanded={subMenuVisible}
          disabled={activeBoard.isDeleted}
          onPress={() => setSubMenuVisible(!subMenuVisible)}
          style={styles.board}
        >
          <View style={[styles.ground, styles.pill]}>
            <PhoneText numberOfLines={1} style={styles.name}>
              {activeBoard.boardName || T('BoardItem', { id: 'Untitled' })}
            </PhoneText>
            {!activeBoard.isDeleted && <DownIcon width={16} />}
          </View>
        </Touchable>
      )}
      <Guests />
    </View>
  );
}

/**
 * Guests are matched by board id, so the bar follows when another board becomes active.
 */
const useBoardGuests = makeReader(({ channel, team }) =>
  team.guests.filter((guest) => guest.getBoardId() === channel.activeBoard.boardId),
);

/** The state puts last whoever has just moved. Here everybody keeps the place in which they were first seen. */
function useSteadyPlaces(guests: readonly Guest[]): readonly Guest[] {
  // One map lasts as long as the component and is filled during rendering. That needs no state
  // update, as the new places are read in the same pass.
  const [places] = useState(() => new Map<string, number>());
  for (const guest of guests) {
    const id = guest.getGuestId();
    // Entries are never removed, so the size is always the next free number, and a guest who
    // leaves and returns gets the old place back. If a, b and c were seen first, they hold 0, 1
    // and 2; when a moves and the state gives b, c, a, the result is still a, b, c.
    if (!places.has(id)) places.set(id, places.size);
  }
  const placeOf = (guest: Guest) => places.get(guest.getGuestId()) ?? 0;
  // Sorts a copy, because the list passed in belongs to the caller and is read-only.
  return guests.toSorted((a, b) => placeOf(a) - placeOf(b));
}

/** So many faces show; the others are counted. */
const MOST = 3;

function Guests() {
  // Ordered before the cut below, or a guest could drop out of the visible faces just by moving.
  // With five guests, three faces show and then +2.
  const guests = useSteadyPlaces(useBoardGuests());
  const followGuestId = useFollowed();
  return (
    <View style={styles.guests}>
      {guests.slice(0, MOST).map((guest) => (
        <GuestAvatar
          key={guest.getGuestId()}
          guest={guest}
          isFocus={guest.getGuestId() === followGuestId}
        />
      ))}
      {guests.length > MOST && (
        <View style={styles.more}>
          <PhoneText style={styles.count}>+{guests.length - MOST}</PhoneText>
        </View>
      )}
    </View>
  );
}

const useFollowed = makeReader(({ team }) => team.followGuestId);

/**
 * The touch areas are as high as the bar, while the visible ground is 36 and centred, which leaves
 * 6 above and below it.
 */
const HEIGHT = 48;
/**
 * The size of the count, equal to FACE in guest-avatar.tsx so that it lines up with the faces.
 */
const AVATAR = 32;
const GROUND = 36;

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: colors.bar,
  },
  back: { width: 64, height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
  board: { height: HEIGHT, justifyContent: 'center' },
  /** Boards can have any colour, and anything drawn on them. */
  ground: {
    height: GROUND,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.veil,
  },
  round: { width: GROUND },
  pill: { flexDirection: 'row', gap: space.xxs, paddingHorizontal: space.s },
  name: { ...textStyles.note, fontWeight: '600', maxWidth: 80 },
  guests: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    marginLeft: 'auto',
    marginRight: space.m,
  },
  more: {
    width: AVATAR,
    height: AVATAR,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.blue,
  },
  count: { ...textStyles.small, fontWeight: '600', color: colors.white },
});
