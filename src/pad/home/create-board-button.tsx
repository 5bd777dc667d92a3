/*
 * Draws the button that starts a new board, in one of two shapes chosen by a single setting. With
 * the setting on, the main part creates a board at once, and an arrow behind a divider opens the
 * modal. With it off the arrow is gone, and the main part first asks for permission, then creates
 * or opens the modal by the width of the window.
 */
import { StyleSheet, View } from 'react-native';
import { actions, useAppDispatch } from '#core';
import { useGetSkipCreateCanvasModal } from '../accessors';
import { useCanNewBoard, useOnNewBoardPress } from '../boards/actions/new-board';
import { showNoEditPermission } from '../boards/notices';
import { T } from '../i18n';
import {
  fixedColors,
  IconButton,
  ResponsiveTypes,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  useResponsiveType,
  WHITE,
} from '../kit';
import { AddDynamicSvg, ArrowDownDynamicSvg } from '../kit/icons';

/** Whoever always starts with a blank board gets one at once, and the other ways behind an arrow. */
export function CreateBoardButton() {
  const { themeColors } = useAppThemeDesign();
  const isSplit = useGetSkipCreateCanvasModal();
  const canCreate = useCanNewBoard();
  const create = useOnNewBoardPress();
  const dispatch = useAppDispatch();
  const isNarrow = useResponsiveType() === ResponsiveTypes.Narrow;
  const choose = () => dispatch(actions.ui.setNewCanvasModal(true));
  // The order of these tests matters. The split shape goes to `create` before `canCreate` is asked
  // here, so the notice below belongs to the single button, as does the choice by width.
  const onPress = () => {
    if (isSplit) return create();
    if (!canCreate()) return showNoEditPermission();
    return isNarrow ? create() : choose();
  };
  return (
    <View style={[styles.button, { backgroundColor: themeColors.background_12 }]}>
      <Touchable
        feedback="shade"
        onPress={onPress}
        style={[styles.main, { backgroundColor: themeColors.background_12 }]}
      >
        <AddDynamicSvg fill={WHITE} width={20} />
        <ThemedText value={T('home-top-bar-create-label')} numberOfLines={1} style={styles.text} />
      </Touchable>
      {isSplit && (
        <>
          <View style={styles.divider} />
          <IconButton
            Icon={ArrowDownDynamicSvg}
            label={T('home-top-bar-create-more')}
            fill={WHITE}
            width={20}
            onPress={choose}
          />
        </>
      )}
    </View>
  );
}

/**
 * `main` fills the 40 of `button`, so a press counts over the whole height. The divider of 20 is
 * centred in it, with 10 free above and below.
 */
const styles = StyleSheet.create({
  button: { height: 40, flexDirection: 'row', alignItems: 'center', borderRadius: radius.s },
  main: {
    height: '100%',
    paddingLeft: space.s,
    paddingRight: space.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    borderRadius: radius.s,
  },
  text: { ...textStyles.label, fontWeight: '500', color: WHITE },
  divider: { width: 1, height: 20, backgroundColor: fixedColors.mainButtonDivider },
});
