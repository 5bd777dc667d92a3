/*
 * Lays out the head of the right-hand part of home: a row with the title passed in as children,
 * and below it the template filter while the templates channel is active. In a narrow layout a
 * button before the title shows the floating side panel.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { actions, useAppDispatch, useIsActiveTemplateChannel } from '#core';
import { T } from '../../i18n';
import { IconButton, ResponsiveTypes, space, useResponsiveType } from '../../kit';
import { MenuDynamicSvg } from '../../kit/icons';
import { BoardTemplateFilter } from './board-template-filter';

/** The head of what stands beside the column, around its title. */
export function HomeRightContentHeader({ children }: { children: ReactNode }) {
  const isNarrow = useResponsiveType() === ResponsiveTypes.Narrow;
  const isTemplates = useIsActiveTemplateChannel();
  const dispatch = useAppDispatch();
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        {isNarrow && (
          <IconButton
            Icon={MenuDynamicSvg}
            label={T('home-folders-show')}
            onPress={() => dispatch(actions.ui.setHomeFloatingSidePanelVisible(true))}
            style={styles.menu}
          />
        )}
        {children}
      </View>
      {isTemplates && <BoardTemplateFilter />}
    </View>
  );
}

/**
 * The row's fixed height of 48 exceeds the menu button's 32, so the button can come and go without
 * moving what is below.
 */
const styles = StyleSheet.create({
  header: { paddingHorizontal: space.l, paddingVertical: space.m, gap: space.s },
  row: { height: 48, flexDirection: 'row', alignItems: 'center' },
  /** Its icon lines up with the boards below. */
  menu: { width: 48, height: 32, marginLeft: -space.s },
});
