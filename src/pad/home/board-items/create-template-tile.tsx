import { StyleSheet, type ViewStyle } from 'react-native';
import { actions, backgroundColors, makePerformer, type Performing, SmartChannels } from '#core';
import { withAccount } from '../../boards/actions/with-account';
import { T } from '../../i18n';
import {
  BoardShadow,
  fixedColors,
  radius,
  showToast,
  space,
  ThemedText,
  Touchable,
  textStyles,
  WHITE,
} from '../../kit';
import { AddDynamicSvg } from '../../kit/icons';

function createTemplate({ dispatch, getState }: Performing): void {
  const backgroundColor = getState().ui.isDarkMode ? backgroundColors.BC04 : backgroundColors.BC00;
  dispatch(
    actions.channel.sagaNewBoard(SmartChannels.TEMPLATES, '', { backgroundColor }, ({ errMsg }) => {
      if (errMsg === 'success') {
        // The template opens only after whoever made it has been told.
        setTimeout(() => dispatch(actions.ui.setHomeVisible(false)));
      } else {
        showToast(T('create-canvas-custom-failed'));
      }
    }),
  );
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
