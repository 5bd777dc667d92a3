/*
 * Shows the title of a panel, which also opens a dropdown while nothing is being edited. Choosing
 * an edit passes its mode to setEditMode; when the parent hands the new editMode back, the title
 * changes and the dropdown is disabled. The entry that leads back from full size comes after the
 * edits and stays when the board can't be edited.
 */
import { StyleSheet } from 'react-native';
import { SidePanelModes } from '#core';
import { useEffectFlag, useIsActiveBoardEditable, useSidePanelState } from '../../../accessors';
import { T } from '../../../i18n';
import {
  Dropdown,
  DropdownItem,
  DropdownLine,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { ArrowDownDynamicSvg } from '../../../kit/icons';
import type { EditMode } from '../editing';

interface TitleMenuProps {
  editMode: EditMode;
  setEditMode(mode: EditMode): void;
  setIsFull(isFull: boolean): void;
}

const below = { x: 0, y: 4 };

/**
 * The mode 'delete' occurs in both lists, so the identifiers differ: they choose the label of an
 * entry and serve as its key.
 */
const pageEdits = [
  { id: 'add-pages', mode: 'add' },
  { id: 'delete-pages', mode: 'delete' },
] as const;
const frameEdits = [
  { id: 'skip', mode: 'skip' },
  { id: 'unskip', mode: 'unskip' },
  { id: 'delete-frames', mode: 'delete' },
] as const;

function titleOf(editMode: EditMode, isPresentation: boolean): string {
  if (isPresentation) return T('panel-title', { id: 'presentation' });
  // Only these two modes have a title of their own. 'default' and any other mode fall back to
  // 'page'.
  const titles = { add: 'add-page', delete: 'delete-page' } as const;
  return T('panel-title', {
    id: editMode === 'add' || editMode === 'delete' ? titles[editMode] : 'page',
  });
}

/** What a panel is about when it covers the whole window, and the ways to edit many things in it. */
export function TitleMenu({ editMode, setEditMode, setIsFull }: TitleMenuProps) {
  const { sidePanelMode } = useSidePanelState();
  const isEditable = useIsActiveBoardEditable();
  const { themeColors } = useAppThemeDesign();
  // The arrow and the dropdown depend on the same flag, so no second edit can be chosen before
  // editMode is 'default' again.
  const isAtRest = editMode === 'default';
  // Every mode except PAGES gets the entries for frames.
  const edits = sidePanelMode === SidePanelModes.PAGES ? pageEdits : frameEdits;
  return (
    <Dropdown
      position="bottom-right"
      offset={below}
      effectFlag={useEffectFlag()}
      disabled={!isAtRest}
      trigger={
        <Touchable style={styles.trigger}>
          <ThemedText
            value={titleOf(editMode, sidePanelMode === SidePanelModes.PRESENTATION)}
            numberOfLines={1}
            style={[styles.title, { color: themeColors.fill_1 }]}
          />
          {isAtRest && <ArrowDownDynamicSvg fill={themeColors.fill_1} width={20} />}
        </Touchable>
      }
    >
      {isEditable &&
        edits.map(({ id, mode }) => (
          <DropdownItem
            key={id}
            id={id}
            textLabel={T('dropdown-page', { id })}
            onChoose={() => setEditMode(mode)}
          />
        ))}
      {isEditable && <DropdownLine />}
      <DropdownItem
        id="back"
        textLabel={T('dropdown-page', { id: 'back' })}
        onChoose={() => setIsFull(false)}
      />
    </Dropdown>
  );
}

const styles = StyleSheet.create({
  trigger: { height: 44, flexDirection: 'row', alignItems: 'center', gap: space.xxs },
  title: { ...textStyles.label, fontWeight: '500' },
});
