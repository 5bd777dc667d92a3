import { StyleSheet, View } from 'react-native';
import { type BoardInfo, useAuthUserAvatar, useBoardGuestAvatars } from '#core';
import { useAuthState } from '../../accessors';
import { AvatarView, radius, ThemedText, textStyles, useAppThemeDesign } from '../../kit';

interface BoardPeopleProps {
  board: BoardInfo;
  /** Of an avatar. */
  width: number;
  /** So many are all shown. */
  most: number;
}

/** When there are more than fit, the rest are counted. */
const SHOWN = 2;

/** Who is on the board right now. */
export function BoardPeople({ board, width, most }: BoardPeopleProps) {
  const { themeColors } = useAppThemeDesign();
  const people = usePeople(board);
  if (people.length === 0) return null;
  const shown = people.length > most ? people.slice(0, SHOWN) : people;
  const rest = people.length - shown.length;
  const ring = { width, borderColor: themeColors.background_1, marginLeft: -width / 4 };
  return (
    <View style={[styles.people, { paddingLeft: width / 4 }]}>
      {shown.map((avatar) => (
        <AvatarView key={avatar.guestId} avatar={avatar} style={[styles.ring, ring]} />
      ))}
      {rest > 0 && (
        <View style={[styles.ring, styles.rest, ring, { backgroundColor: themeColors.fill_2 }]}>
          <ThemedText
            value={`+${rest}`}
            style={[styles.count, { color: themeColors.background_1 }]}
          />
        </View>
      )}
    </View>
  );
}

/** The user looks the same here as in the bar at the top. */
function usePeople(board: BoardInfo) {
  const { userId } = useAuthState();
  const { avatar: own } = useAuthUserAvatar();
  return useBoardGuestAvatars(board).map((avatar) =>
    avatar.userId === userId ? { ...own, guestId: avatar.guestId } : avatar,
  );
}

const styles = StyleSheet.create({
  people: { flexDirection: 'row', pointerEvents: 'none' },
  ring: { aspectRatio: 1, borderWidth: 1.5, borderRadius: radius.round },
  rest: { alignItems: 'center', justifyContent: 'center' },
  count: { ...textStyles.small, fontWeight: '500' },
});
