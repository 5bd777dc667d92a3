/*
 * Puts a button with a dropdown on a template's card, whose one entry opens the preview dialog
 * through the store. Only the template's id is handed over, not the template itself.
 */
import { StyleSheet } from 'react-native';
import { actions, type BoardInfo, useAppDispatch } from '#core';
import { useEffectFlag } from '../../../accessors';
import { T } from '../../../i18n';
import { Dropdown, DropdownItem, IconButton } from '../../../kit';
import { MoreDynamicSvg } from '../../../kit/icons';

/** Shows a template before anything is made of it. */
export function TemplatePreviewMenu({ template }: { template: BoardInfo }) {
  const dispatch = useAppDispatch();
  // Goes into the button's label, so that the menus of several cards can be told apart by name; a
  // template without a name is called untitled.
  const name = template.boardName || T('default-untitled');
  const preview = () => dispatch(actions.ui.setTemplatePreviewModal(true, template.boardId, false));
  return (
    <Dropdown
      position="bottom-right"
      effectFlag={useEffectFlag()}
      trigger={
        <IconButton
          Icon={MoreDynamicSvg}
          label={T('create-canvas-template-menu', { name })}
          width={20}
          style={styles.button}
        />
      }
    >
      <DropdownItem textLabel="Preview" onChoose={preview} />
    </Dropdown>
  );
}

const styles = StyleSheet.create({ button: { width: 36, height: 36, padding: 0 } });
