/*
 * Lets the user set how the canvas or the canvas browser looks, with a picture above the choices
 * of the half that is picked. The picked half is state of the tab alone and begins with the
 * canvas. When the tab opens, the stored positions of the two bars are read and dispatched, so the
 * store catches up with what is kept for the user.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { actions, useAppDispatch, useDefaultViewType, ViewTypes } from '#core';
import { useAuthState } from '../../accessors';
import { StorageManager } from '../../data/settings';
import { radius, space, useAppThemeDesign, whileWanted } from '../../kit';
import { GridPicture, ListPicture } from '../../tours';
import { ChoiceRow } from './choice-row';
import { settingChoices } from './choices';
import { LayoutPreview } from './layout-preview';
import { Segments } from './segments';

const halves = ['Canvas', 'Canvas browser'] as const;

export function TabLayout() {
  useStoredPositions();
  const [half, choose] = useState<(typeof halves)[number]>('Canvas');
  return (
    <View style={styles.tab}>
      <Segments names={halves} chosen={half} onChoose={choose} />
      {half === 'Canvas' ? (
        <>
          <View style={styles.preview}>
            <LayoutPreview />
          </View>
          <ChoiceRow choice={settingChoices.pagination} />
          <ChoiceRow choice={settingChoices.toolbar} />
          <ChoiceRow choice={settingChoices.pensStyle} />
        </>
      ) : (
        <>
          <View style={styles.preview}>
            <BrowserPreview />
          </View>
          <ChoiceRow choice={settingChoices.defaultView} />
        </>
      )}
    </View>
  );
}

function BrowserPreview() {
  const { themeColors } = useAppThemeDesign();
  // A view type other than `LIST`, an unset one included, gets the grid.
  const Picture = useDefaultViewType() === ViewTypes.LIST ? ListPicture : GridPicture;
  return (
    <View style={[styles.browser, { backgroundColor: themeColors.background_2 }]}>
      <Picture />
    </View>
  );
}

/** Another window may have moved the bars. */
function useStoredPositions(): void {
  const dispatch = useAppDispatch();
  const { userId } = useAuthState();
  useEffect(
    () =>
      whileWanted((isWanted) => {
        const read = async () => {
          const toolbar = await StorageManager.getUserSettingToolbarPosition(userId);
          const pagination = await StorageManager.getUserSettingPaginationPosition(userId);
          // Asked after both reads, since the user may have changed while they ran; then neither
          // position is dispatched.
          if (!isWanted()) return;
          // An empty answer leaves the position in the store as it is, and one bar can be set
          // without the other.
          if (toolbar) dispatch(actions.ui.setToolbarPosition(toolbar));
          if (pagination) dispatch(actions.ui.setPaginationPosition(pagination));
        };
        void read();
      }),
    [userId, dispatch],
  );
}

const styles = StyleSheet.create({
  tab: { paddingTop: space.l },
  preview: {
    width: 300,
    maxWidth: '100%',
    height: 200,
    marginVertical: space.xl,
    alignSelf: 'center',
  },
  browser: {
    width: '100%',
    height: 200,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.m,
  },
});
