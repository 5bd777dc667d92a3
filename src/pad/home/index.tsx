import { useEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import {
  AsyncStates,
  isSmartChannels,
  mockChannel,
  useActiveBoardId,
  useAuthUserAvatar,
  useBoardsState,
  useIsHomeVisible,
} from '#core';
import { plimModule } from '#native/plim';
import {
  type InitialDataRef,
  useActiveChannel,
  useAuthState,
  useBoards,
  useLinkedBoards,
  useSignOut,
} from '../accessors';
import { getChannelName, T } from '../i18n';
import {
  AvatarView,
  Button,
  LoadingViewOr,
  space,
  ThemedText,
  textStyles,
  useAppThemeDesign,
  useWindowSize,
} from '../kit';
import { Bar } from './bar';
import { BoardCard } from './board-card';
import { OpenBoard } from './open-board';

const LEAST_CARD_WIDTH = 220;

/** The boards of the active channel, until the canvas screen and its home are there. */
export function HomePage({ initialDataRef }: { initialDataRef: InitialDataRef }) {
  const isHomeVisible = useIsHomeVisible();
  const isBoardOpen = useActiveBoardId() !== '';
  useLinkedBoards(initialDataRef);
  useEffect(() => plimModule.hideSplashAnimation(true), []);
  return isBoardOpen && !isHomeVisible ? <OpenBoard /> : <Home />;
}

function Home() {
  const { themeStyles } = useAppThemeDesign();
  const { channelId, name } = useActiveChannel() ?? mockChannel;
  const title = isSmartChannels(channelId) ? getChannelName(channelId) : name;
  return (
    <View style={[styles.page, themeStyles.basic]}>
      <Bar>
        <ThemedText role="heading" value={title} numberOfLines={1} style={styles.title} />
        <Account />
      </Bar>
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
  const { boards } = useBoards();
  const isLoading = useBoardsState() !== AsyncStates.DONE && boards.length === 0;
  const { windowWidth } = useWindowSize();
  const room = windowWidth - 2 * space.l + space.s;
  const columns = Math.max(1, Math.floor(room / (LEAST_CARD_WIDTH + space.s)));
  return (
    <LoadingViewOr loading={isLoading} style={styles.loading}>
      <FlatList
        key={columns}
        data={boards}
        numColumns={columns}
        keyExtractor={({ boardId }) => boardId}
        renderItem={({ item }) => <BoardCard board={item} width={room / columns - space.s} />}
        ListEmptyComponent={<ThemedText value={T('home-no-boards')} style={styles.empty} />}
        columnWrapperStyle={columns > 1 && styles.row}
        contentContainerStyle={styles.boards}
      />
    </LoadingViewOr>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  title: { flexGrow: 1, ...textStyles.title },
  account: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: space.s },
  avatar: { width: 32 },
  name: textStyles.note,
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  boards: { padding: space.l, gap: space.s },
  row: { gap: space.s },
  empty: { paddingVertical: 2 * space.xxl, ...textStyles.label, textAlign: 'center' },
});
