/*
 * Shows a tile, as large as its parent asks, that makes a new template when pressed. The press
 * goes through makePerformer and withAccount before it reaches createTemplate, which picks a
 * background and leaves the rest to makeTemplate.
 */
import { StyleSheet, type ViewStyle } from 'react-native';
import { backgroundColors, makePerformer, type Performing } from '#core';
import { makeTemplate } from '../../boards/actions/make-template';
import { withAccount } from '../../boards/actions/with-account';
import { T } from '../../i18n';
import {
  BoardShadow,
  fixedColors,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  WHITE,
} from '../../kit';
import { AddDynamicSvg } from '../../kit/icons';

function createTemplate(store: Performing): Promise<void> {
  const { isDarkMode } = store.getState().ui;
  // The mode is read from the store when the template is made, not when the tile is drawn, so a
  // tile drawn before a change of mode still gives the right background: BC04 if it is dark by
  // then, BC00 if not.
  const backgroundColor = isDarkMode ? backgroundColors.BC04 : backgroundColors.BC00;
  return makeTemplate(store, { backgroundColor });
}

const useCreateTemplate = makePerformer(withAccount(createTemplate));

/** Stands first among templates that the user can add to. */
export function CreateTemplateTile({ size }: { size: Pick<ViewStyle, 'width' | 'height'> }) {
  const create = useCreateTemplate();
  return (
    <BoardShadow style={styles.tile}>
      <Touchable feedback="shade" onPress={create} style={[styles.button, size]}>
        <AddDynamicSvg fill={WHITE} width={32} />
        <ThemedText value={T('action-create-template')} style={styles.label} />
      </Touchable>
    </BoardShadow>
  );
}

const styles = StyleSheet.create({
  tile: { marginRight: space.s, marginBottom: space.s },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xs,
    borderRadius: radius.s,
    backgroundColor: fixedColors.createTemplate,
  },
  label: { ...textStyles.label, fontWeight: '500', color: WHITE },
});
