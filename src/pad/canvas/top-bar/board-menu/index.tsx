/*
 * Shows the name of the open board as the trigger of a dropdown, with one set of items for
 * ordinary boards and another for templates. Both menus hand their items to BoardMenu, which draws
 * the heading, sets the page title and places the dropdown. No item is filtered here: star and
 * unstar both stand in the list, and CanvasActionItem settles what becomes of each for the board
 * at hand.
 */
import { StyleSheet, View } from 'react-native';
import { topbarTestIds, useIsHomeVisible } from '#core';
import { useActiveBoard, useEffectFlag } from '../../../accessors';
import { useShareSheetOfBoard } from '../../../boards/share/share-sheet';
import { T } from '../../../i18n';
import {
  Dropdown,
  DropdownLine,
  type DropdownProps,
  space,
  ThemedText,
  Touchable,
  textStyles,
  usePageTitle,
  useThemeDesign,
} from '../../../kit';
import { ArrowDownDynamicSvg } from '../../../kit/icons';
import { CanvasActionItem, openBoardActions as does } from '../../actions';

/** The name of the open board, with a menu of what can be done with it. */
export function CanvasMenu() {
  // The template menu does without this hook, so the share sheet is tied to the menu of ordinary
  // boards.
  useShareSheetOfBoard();
  return (
    <BoardMenu>
      <CanvasActionItem action={does.new} />
      <CanvasActionItem action={does.join} />
      <DropdownLine />
      <CanvasActionItem action={does.star} />
      <CanvasActionItem action={does.unstar} />
      <CanvasActionItem action={does.rename} />
      <CanvasActionItem action={does.secure} />
      <DropdownLine />
      <CanvasActionItem action={does.exportPdf} />
      <CanvasActionItem action={does.exportToDrives} />
      <DropdownLine />
      <CanvasActionItem action={does.clear} />
      <CanvasActionItem action={does.delete} />
    </BoardMenu>
  );
}

/** The same for a template that is being edited. */
export const TemplateCanvasMenu = () => (
  <BoardMenu>
    <CanvasActionItem action={does.renameTemplate} />
    <DropdownLine />
    <CanvasActionItem action={does.newFromTemplate} />
    <DropdownLine />
    <CanvasActionItem action={does.clear} />
    <CanvasActionItem action={does.deleteTemplate} />
  </BoardMenu>
);

function BoardMenu({ children }: Pick<DropdownProps, 'children'>) {
  const { themeColors, themeStyles } = useThemeDesign();
  // An empty name falls back to the untitled text as well, which ?? would let through. The trigger
  // and the page title use the same result.
  const boardName = useActiveBoard().activeBoard.boardName || T('default-untitled');
  // While the home screen is visible the title gets false instead of the name. The hook stands
  // left of &&, so it runs on every render.
  usePageTitle(!useIsHomeVisible() && boardName);
  return (
    <View role="heading" aria-level={1} style={styles.heading}>
      <Dropdown
        position="bottom-right"
        offset={{ x: 0, y: 4 }}
        containerStyle={themeStyles.dropdown}
        effectFlag={useEffectFlag()}
        trigger={
          <Touchable testID={topbarTestIds.canvasMenu} feedback="tint" style={styles.trigger}>
            <ThemedText
              testID={topbarTestIds.canvasName}
              value={boardName}
              numberOfLines={1}
              style={[styles.name, { color: themeColors.fill_1 }]}
            />
            <ArrowDownDynamicSvg fill={themeColors.fill_1} width={20} />
          </Touchable>
        }
      >
        {children}
      </Dropdown>
    </View>
  );
}

/**
 * The heading may shrink and the name keeps to one line, so a long name is cut off instead of
 * widening the bar.
 */
const styles = StyleSheet.create({
  heading: { flexShrink: 1 },
  trigger: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    paddingRight: space.xs,
  },
  name: { ...textStyles.label, fontWeight: '500' },
});
