import { StyleSheet, View } from 'react-native';
import { actions, makePerformer } from '#core';
import { useActiveBoard, useOnTopBarTouchStart } from '../../accessors';
import { T } from '../../i18n';
import { IconButton, space, ThemedText, textStyles, useThemeDesign } from '../../kit';
import { ArrowLeftwardDynamicSvg } from '../../kit/icons';

export { LoginBar } from './login-bar';

const useShowHome = makePerformer(({ dispatch }) => {
  dispatch(actions.ui.setHomeVisible(true));
});

/** What is done with the open board, and with the people on it. */
export function CanvasTopBar() {
  const { themeColors } = useThemeDesign();
  const { boardName } = useActiveBoard().activeBoard;
  const showHome = useShowHome();
  const onTouchStart = useOnTopBarTouchStart();
  return (
    <View style={styles.bar} onTouchStart={onTouchStart}>
      <IconButton
        Icon={ArrowLeftwardDynamicSvg}
        label={T('home-back')}
        fill={themeColors.fill_1}
        onPress={showHome}
      />
      <ThemedText
        role="heading"
        value={boardName || T('default-untitled')}
        numberOfLines={1}
        style={[styles.title, { color: themeColors.fill_1 }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    alignSelf: 'flex-start',
    margin: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
  },
  title: { ...textStyles.body, fontWeight: '500' },
});
