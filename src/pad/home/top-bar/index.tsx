/*
 * Draws the bar across the top of the home: the logo, the controls for new boards and, at the far
 * end, the user's own controls. On a narrow layout the join button and the profile menu are left
 * out, while the views around them stay. Two refs tie the bar to its tour: they are attached to
 * the two groups here and handed to `TopBarTourSteps`, which measures them to place its tips.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { actions, useAppDispatch } from '#core';
import { T } from '../../i18n';
import {
  Button,
  Lettering,
  ResponsiveTypes,
  space,
  useAppThemeDesign,
  usePadResponsiveLayout,
  useResponsiveType,
} from '../../kit';
import { CreateBoardButton } from '../create-board-button';
import { ProfileMenu } from './profile-menu';
import { TopBarTourSteps } from './tour-steps';

/** Below this width the logo is a single letter. */
const SMALL_WINDOW = 960;

export function HomeTopBar() {
  const { themeColors } = useAppThemeDesign();
  const { windowWidth } = usePadResponsiveLayout();
  const isNarrow = useResponsiveType() === ResponsiveTypes.Narrow;
  const dispatch = useAppDispatch();
  // Both refs need a native view to measure, so their views set `collapsable={false}`; React
  // Native may otherwise flatten a view that only does layout. The second one is mounted even when
  // narrow and empty, which leaves the last tour tip a place to measure.
  const newBoards = useRef<View>(null);
  const ownThings = useRef<View>(null);
  return (
    <View role="banner" style={[styles.bar, { borderBottomColor: themeColors.border_3 }]}>
      <View style={styles.logo}>
        <Lettering
          text={windowWidth < SMALL_WINDOW ? 'p' : 'plim'}
          size={32}
          weight={13}
          color={themeColors.fill_1}
        />
      </View>
      <View ref={newBoards} collapsable={false} style={styles.group}>
        <CreateBoardButton />
        {!isNarrow && (
          <Button
            kind="quiet"
            text={T('home-top-bar-join-label')}
            onPress={() => dispatch(actions.ui.setJoinModalVisible(true))}
          />
        )}
      </View>
      <View style={styles.room} />
      <View ref={ownThings} collapsable={false}>
        {!isNarrow && <ProfileMenu />}
      </View>
      <TopBarTourSteps isNarrow={isNarrow} newBoards={newBoards} ownThings={ownThings} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 64,
    paddingHorizontal: space.l,
    borderBottomWidth: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
  },
  logo: { marginRight: space.l },
  group: { flexDirection: 'row', alignItems: 'center', gap: space.s },
  room: { flex: 1 },
});
