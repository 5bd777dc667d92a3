/*
 * Wraps content in views that cast a shadow. The card of a board is a single view with both shadow
 * and content, while toolbars and brushes get an outer view for the shadow and `style`, and an
 * inner one that lays out the content.
 */
import type { ReactNode, Ref } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { radius } from '../theme';
import { pictureShadow } from './picture-shadow';

interface ShadowProps {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The shadow under a card of the boards. */
export const BoardShadow = ({ style, children }: ShadowProps) => (
  <View style={[styles.board, style]}>{children}</View>
);

interface ContentShadowProps extends ShadowProps {
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/**
 * `collapsable={false}` on the outer view keeps Android from flattening it away, which would leave
 * `measureRef` nothing to measure.
 */
export interface ToolbarShadowProps extends ContentShadowProps {
  onTouchStart?: () => void;
  /** For measuring the toolbar in the window. */
  measureRef?: Ref<View>;
}

/** Lifts a toolbar off the canvas. */
export const ToolbarShadow = (props: ToolbarShadowProps) => (
  <View
    ref={props.measureRef}
    collapsable={false}
    onTouchStart={props.onTouchStart}
    style={[styles.toolbar, props.style]}
  >
    <View style={props.contentContainerStyle}>{props.children}</View>
  </View>
);

/** Lifts the brushes off their panel. */
export const PaintToolShadow = ({ style, contentContainerStyle, children }: ContentShadowProps) => (
  <View style={[pictureShadow, style]}>
    <View style={contentContainerStyle}>{children}</View>
  </View>
);

/**
 * A box shadow follows the corners of its view, and `style` comes after these entries, so a
 * caller's `borderRadius` reshapes the shadow too.
 */
const styles = StyleSheet.create({
  board: { borderRadius: radius.s, boxShadow: '0 1px 4px rgba(0, 0, 0, 0.08)' },
  toolbar: {
    borderRadius: radius.m,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.12), 0 1px 3px rgba(0, 0, 0, 0.08)',
  },
});
