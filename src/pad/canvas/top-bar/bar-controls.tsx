/*
 * These are the shared building blocks of the bars over the canvas: a group with a tinted ground,
 * an icon button, a text button and a red mark. They take their colours from the theme, except for
 * the text button, whose ground and text colour come from its caller. The other props go on to the
 * wrapped component. Groups, icon buttons and text buttons share the height TARGET, so they line
 * up in a row.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import {
  IconButton,
  type IconButtonProps,
  radius,
  space,
  ThemedText,
  Touchable,
  type TouchableProps,
  textStyles,
  useThemeDesign,
} from '../../kit';

/** What the controls of the bars over the canvas are at least high and wide. */
export const TARGET = 44;

/** A group of controls, which stays legible over whatever is drawn below it. */
export function BarGroup({ children, style, ...rest }: ViewProps) {
  // The tint is a view of its own, drawn before the children, because opacity on the group itself
  // would also fade the controls.
  const { themeCanvasBackground } = useThemeDesign();
  return (
    <View {...rest} style={[styles.group, style]}>
      <View style={[styles.backdrop, { backgroundColor: themeCanvasBackground }]} />
      {children}
    </View>
  );
}

export function BarButton({ fill, style, ...rest }: IconButtonProps) {
  // The caller's style comes last and so wins over the square size and zero padding.
  const { themeColors } = useThemeDesign();
  return <IconButton {...rest} fill={fill ?? themeColors.fill_1} style={[styles.button, style]} />;
}

interface BarActionProps extends Omit<TouchableProps, 'children' | 'style'> {
  text: string;
  ground: string;
  color: string;
}

/** A small coloured button with a text. */
export const BarAction = ({ text, ground, color, ...rest }: BarActionProps) => (
  <Touchable {...rest} style={styles.action}>
    <View style={[styles.box, { backgroundColor: ground }]}>
      <ThemedText value={text} numberOfLines={1} style={[styles.text, { color }]} />
    </View>
  </Touchable>
);

/** A red dot that says that something new is behind a button. */
export function UnreadMark({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const { themeColors, themeCanvasBackground } = useThemeDesign();
  // The border has the colour of the canvas ground, which sets the dot apart from the icon it
  // overlaps.
  const colors = { backgroundColor: themeColors.status_red, borderColor: themeCanvasBackground };
  return (
    <View>
      {children}
      {isShown && <View style={[styles.dot, colors]} />}
    </View>
  );
}

/**
 * The border counts towards this size, so a dot of 10 with a border of 1 shows 8 of red.
 */
const DOT = 10;

/**
 * The dot ignores pointers, so a tap on it still reaches the button beneath.
 */
const styles = StyleSheet.create({
  group: { height: TARGET, margin: space.hair, flexDirection: 'row', alignItems: 'center' },
  backdrop: { ...StyleSheet.absoluteFill, borderRadius: radius.s, opacity: 0.6 },
  button: { width: TARGET, height: TARGET, padding: 0 },
  action: { height: TARGET, justifyContent: 'center', paddingHorizontal: space.xs },
  box: {
    minWidth: 60,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: space.xs,
    borderRadius: radius.s,
  },
  text: { ...textStyles.note, fontWeight: '500' },
  dot: {
    position: 'absolute',
    top: 9,
    right: 9,
    width: DOT,
    height: DOT,
    borderWidth: 1,
    borderRadius: radius.round,
    pointerEvents: 'none',
  },
});
