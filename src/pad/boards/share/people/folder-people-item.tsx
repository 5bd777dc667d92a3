/*
 * Draws a single row that stands for the people who reach a board through its folder: a folder
 * picture, a title with the shortened folder name, and a button that opens their names. The names
 * are split into those who may edit and those who may only view, each group joined to one text. An
 * empty group leaves out its whole line.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useEffectFlag } from '../../../accessors';
import { T } from '../../../i18n';
import {
  Dropdown,
  DropdownArrow,
  fixedColors,
  IconButton,
  radius,
  space,
  ThemedText,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { AboutSvg, SharedFolderDynamicSvg } from '../../../kit/icons';
import { cutName } from '../cut-name';
import type { CollaboratorUser } from './collaborators';
import type { FolderCollaborator } from './shared-people';

/**
 * An empty list gives an empty text, which is what the lines below test to leave a group out. Two
 * users "Ann" and "Bo" give "Ann, Bo".
 */
const namesOf = (users: readonly CollaboratorUser[]) =>
  users.map(({ displayName }) => displayName).join(', ');

/** Those who come to the board through its folder, in one row. */
export function FolderPeopleItem({ shareFolder }: { shareFolder: FolderCollaborator }) {
  const { themeColors } = useAppThemeDesign();
  // Both texts are needed before drawing, as the line of editors ends in a semicolon only if
  // viewers follow it: "Ann, Bo;" with viewers, "Ann, Bo" without.
  const editors = namesOf(shareFolder.editors);
  const viewers = namesOf(shareFolder.viewers);
  // Serves twice, as the visible text and as the label of the button that opens the names.
  const title = T('share-modal-people-in-folder', { name: cutName(shareFolder.folderName, 12) });
  return (
    <View style={styles.row}>
      <View style={[styles.picture, { backgroundColor: themeColors.background_2 }]}>
        <SharedFolderDynamicSvg fill={themeColors.fill_2} width={18} />
      </View>
      <ThemedText value={title} numberOfLines={1} style={textStyles.note} />
      <Dropdown
        position="bottom"
        role="note"
        effectFlag={useEffectFlag()}
        additionView={<DropdownArrow />}
        trigger={<IconButton Icon={AboutSvg} label={title} fill={themeColors.fill_2} width={18} />}
      >
        <ScrollView style={styles.names}>
          {editors !== '' && (
            <ThemedText
              value={T('share-modal-user-can-edit', { name: viewers ? `${editors};` : editors })}
              style={styles.list}
            />
          )}
          {viewers !== '' && (
            <ThemedText
              value={T('share-modal-user-can-view', { name: viewers })}
              style={styles.list}
            />
          )}
        </ScrollView>
      </Dropdown>
      <View style={styles.gap} />
      <ThemedText
        value={T('share-modal-user-can-access')}
        style={[textStyles.note, { color: themeColors.fill_2 }]}
      />
    </View>
  );
}

/**
 * The names scroll once they need more than 300 in height, so a large folder can't stretch the
 * dropdown.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center' },
  picture: {
    width: 32,
    aspectRatio: 1,
    marginRight: space.s,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
  },
  names: { maxWidth: 280, maxHeight: 300, paddingHorizontal: space.m },
  list: { ...textStyles.note, lineHeight: 20, color: fixedColors.onDark },
  gap: { flex: 1 },
});
