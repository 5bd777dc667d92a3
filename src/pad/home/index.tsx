import { useEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import {
  AsyncStates,
  isSmartChannels,
  useActiveChannel,
  useAuthUserAvatar,
  useBoards,
  useBoardsState,
} from '#core';
import { plimModule } from '#native/plim';
import { AvatarView, Button, LoadingViewOr, ThemedText, textSizes } from '../components';
import { useAppThemeDesign, useAuthState, useSignOut, useWindowSize } from '../hooks';
import { getChannelName, T } from '../i18n';
import { BoardCard } from './board-card';

const MARGIN = 24;
const GAP = 12;
const LEAST_CARD_WIDTH = 220;

/** Lists the boards of the active channel. None can be opened while there is no canvas. */
export function HomePage() {
  const { themeStyles, themeColors } = useAppThemeDesign();
  const { channelId, name } = useActiveChannel();
  useEffect(() => plimModule.hideSplashAnimation(true), []);
  const title = isSmartChannels(channelId) ? getChannelName(channelId) : name;
  return (
    <View style={[styles.page, themeStyles.basic]}>
      <View style={[styles.bar, { borderBottomColor: themeColors.border_3 }]}>
        <ThemedText role="heading" value={title} numberOfLines={1} style={styles.title} />
        <Account />
      </View>
      <Boards />
    </View>
  );
}

function Account() {
  const { avatar } = useAuthUserAvatar();
  const { userName } = useAuthState();
  const signOut = useSignOut();
  return (
    <View style={styles.account}>
      <AvatarView avatar={avatar} style={styles.avatar} />
      <ThemedText value={userName} numberOfLines={1} style={styles.name} />
      <Button kind="quiet" text={T('modal-personal-profile-sign-out')} onPress={signOut} />
    </View>
  );
}

function Boards() {
  const boards = useBoards();
  const isLoading = useBoardsState() !== AsyncStates.DONE && boards.length === 0;
  const { windowWidth } = useWindowSize();
  const room = windowWidth - 2 * MARGIN + GAP;
  const columns = Math.max(1, Math.floor(room / (LEAST_CARD_WIDTH + GAP)));
  return (
    <LoadingViewOr loading={isLoading} style={styles.loading}>
      <FlatList
        key={columns}
        data={boards}
        numColumns={columns}
        keyExtractor={({ boardId }) => boardId}
        renderItem={({ item }) => <BoardCard board={item} width={room / columns - GAP} />}
        ListEmptyComponent={<ThemedText value={T('home-no-boards')} style={styles.empty} />}
        columnWrapperStyle={columns > 1 && styles.row}
        contentContainerStyle={styles.boards}
      />
    </LoadingViewOr>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  bar: {
    height: 64,
    paddingHorizontal: MARGIN,
    borderBottomWidth: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: GAP,
  },
  title: { fontSize: textSizes.xl, fontWeight: '500' },
  account: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: GAP },
  avatar: { width: 32 },
  name: { fontSize: textSizes.s },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  boards: { padding: MARGIN, gap: GAP },
  row: { gap: GAP },
  empty: { paddingVertical: 96, fontSize: textSizes.m, textAlign: 'center' },
});
