import { StyleSheet, View } from 'react-native';
import { actions, makeDispatcher, makeReader, ToolbarPositions, useToolbarPosition } from '#core';
import { T } from '../../i18n';
import {
  fixedColors,
  Lettering,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  uiColors,
  usePadResponsiveLayout,
  WHITE,
} from '../../kit';
import { useIsToolbarUseful } from '../toolbar/habits/use-is-toolbar-useful';

const useAskToSignIn = makeDispatcher(() => actions.ui.setLoginModalVisible(true));

/** One keeps its place when its panel closes, but isn't seen any more. */
const useIsMarkerOpen = makeReader(({ annotation: { thread, sticker }, ui }) =>
  [thread, sticker].some(
    ({ activePosition, alwaysShow }) =>
      activePosition !== null && (alwaysShow || ui.sidePanelVisible),
  ),
);

/** Invites people without an account to sign in, unless it could cover what is open beside a marker. */
export function LoginBar() {
  return useIsMarkerOpen() ? null : <Invitation />;
}

function Invitation() {
  const askToSignIn = useAskToSignIn();
  const { canvasWidth } = usePadResponsiveLayout();
  const isToolbarLeft = useToolbarPosition() === ToolbarPositions.LEFT;
  const isBesideToolbar = useIsToolbarUseful() && canvasWidth < WIDE;
  const room = canvasWidth - (isBesideToolbar ? TOOLBAR : 0);
  return (
    <View
      style={[
        styles.place,
        isBesideToolbar && (isToolbarLeft ? styles.rightOfToolbar : styles.leftOfToolbar),
        canvasWidth < BOTTOM_BAR && styles.aboveRows,
      ]}
    >
      <View style={styles.bar}>
        {room >= WITH_LOGO && (
          <View style={styles.logo}>
            <Lettering text="p" size={22} weight={14} color={WHITE} />
          </View>
        )}
        {room >= WITH_TEXT && (
          <View style={styles.texts}>
            <ThemedText
              value={T('login-bar-info-1')}
              {...text}
              style={[styles.text, styles.title]}
            />
            <ThemedText value={T('login-bar-info-2')} {...text} style={styles.text} />
          </View>
        )}
        <Touchable feedback="shade" onPress={askToSignIn} style={styles.button}>
          <ThemedText value={T('login-bar-button')} numberOfLines={1} style={styles.buttonText} />
        </Touchable>
      </View>
    </View>
  );
}

const LOGO = 32;
const LINE = 24;
/** The toolbar's column, with the room beside it. */
const TOOLBAR = 80;
/** From these widths on the bar has its logo, its first text, and room on either side. */
const [WITH_LOGO, WITH_TEXT, WIDE] = [180, 348, 768];
/** Below this the bar at the bottom of the canvas has two rows. */
const BOTTOM_BAR = 300;

const text = { ignoreDarkMode: true, numberOfLines: 1 } as const;

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    right: 0,
    bottom: 80,
    left: 0,
    zIndex: 1,
    alignItems: 'center',
    paddingHorizontal: space.xs,
    pointerEvents: 'box-none',
  },
  rightOfToolbar: { paddingLeft: TOOLBAR },
  leftOfToolbar: { paddingRight: TOOLBAR },
  bar: {
    height: 64,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.m,
    paddingVertical: space.xs,
    borderRadius: radius.s,
    backgroundColor: WHITE,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.12)',
  },
  logo: {
    width: LOGO,
    height: LOGO,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.m,
    backgroundColor: fixedColors.application,
  },
  aboveRows: { bottom: 128 },
  /** One line: what has no room in it goes below, where nobody sees it. */
  texts: {
    flexShrink: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    height: LINE,
    marginRight: space.xs,
    overflow: 'hidden',
  },
  text: { ...textStyles.label, lineHeight: LINE, color: uiColors.gray1, marginRight: space.s },
  title: { fontWeight: '500' },
  button: {
    flexShrink: 0,
    height: 40,
    justifyContent: 'center',
    paddingHorizontal: space.m,
    borderRadius: radius.s,
    backgroundColor: fixedColors.application,
  },
  buttonText: { ...textStyles.label, fontWeight: '500', color: WHITE },
});
