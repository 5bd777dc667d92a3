/*
 * Lays out an open menu, places it and gives its items ways to close it. The first render is
 * invisible and takes no touches; its layout event stores the size, and the next render computes
 * the place from it and the trigger. Closing reaches the items by two routes: context serves
 * components at any depth, while cloned props serve the direct children and those in fragments.
 */
import { Children, cloneElement, Fragment, isValidElement, type ReactNode, useState } from 'react';
import {
  type LayoutRectangle,
  Platform,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { size } from '../layout/sizes';
import { useWindowSize } from '../layout/window';
import { useAppThemeDesign, WHITE } from '../theme';
import { useOnChange } from '../use-on-change';
import { ArrowStyle } from './arrow';
import { CloseMenu } from './item';
import { arrowPoint, type DropdownPosition, type Offset, placePanel } from './placement';

export interface DropdownPanelProps {
  children?: ReactNode;
  triggerLayout: LayoutRectangle;
  position: DropdownPosition;
  offset: Offset;
  containerStyle?: StyleProp<ViewStyle>;
  scrollable?: boolean;
  role: 'menu' | 'note';
  additionView?: ReactNode;
  onRequestClose: () => void;
}

/** The open menu. It is laid out unseen first, because its place depends on its size. */
export function DropdownPanel({
  children,
  triggerLayout,
  position,
  offset,
  containerStyle,
  scrollable,
  role,
  additionView,
  onRequestClose,
}: DropdownPanelProps) {
  // Undefined until the first layout event, and renewed when the size changes, so a panel whose
  // content grows is placed afresh.
  const [panel, setPanel] = useState<LayoutRectangle>();
  // A new height only places the panel again, whereas a new width closes the menu.
  const { windowWidth: width, windowHeight: height } = useWindowSize();
  // What the menu belongs to has moved, and something else may stand beside it now.
  useOnChange(width, onRequestClose);
  const place = panel && placePanel(position, offset, triggerLayout, panel, { width, height });
  const { themeStyles } = useAppThemeDesign();
  const style =
    containerStyle ?? (scrollable ? themeStyles.dropdownScrollable : themeStyles.dropdown);
  // Both choices are components of the module, so their identity lasts between renders. One
  // defined in here would be a new type each time, and the items would lose their state.
  const Content = scrollable ? ScrollingContent : PlainContent;
  return (
    <View
      role={role}
      onLayout={({ nativeEvent }) => setPanel(nativeEvent.layout)}
      style={[
        styles.panel,
        // Moved rather than placed, so that the edge of the window doesn't squeeze it.
        place
          ? { opacity: 1, transform: [{ translateX: place.x }, { translateY: place.y }] }
          : styles.unplaced,
      ]}
    >
      <CloseMenu value={onRequestClose}>
        <Content style={style}>{closingItems(children, onRequestClose)}</Content>
      </CloseMenu>
      <ArrowStyle
        value={{
          ...(place && arrowPoint(triggerLayout, { ...panel, ...place })),
          backgroundColor: StyleSheet.flatten(style).backgroundColor,
        }}
      >
        {additionView}
      </ArrowStyle>
    </View>
  );
}

interface ItemProps {
  children?: ReactNode;
  onPress?: (...values: unknown[]) => unknown;
  onRequestClose?: () => void;
}

/** Items can close their menu, and do so when their `onPress` answers `true`. */
function closingItems(children: ReactNode, onRequestClose: () => void): ReactNode {
  return Children.map(children, (child) => {
    // Texts, numbers and null can't take props and come back as they are.
    if (!isValidElement<ItemProps>(child)) return child;
    // A fragment has no use for these props, so its children are treated in its place, however
    // deeply fragments are nested. Other wrappers aren't opened: they get the props themselves.
    if (child.type === Fragment) return closingItems(child.props.children, onRequestClose);
    const { onPress } = child.props;
    const onItemPress = (...values: unknown[]) => {
      if (onPress?.(...values)) onRequestClose();
    };
    // `onPress` is replaced only where there was one, so an item without it doesn't gain a
    // handler. The item's own handler runs before the menu closes.
    return cloneElement(child, { onRequestClose, ...(onPress && { onPress: onItemPress }) });
  });
}

interface ContentProps {
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

const PlainContent = ({ style, children }: ContentProps) => <View style={style}>{children}</View>;

/** The room inside a scrolling panel scrolls with its items. */
function ScrollingContent({ style, children }: ContentProps) {
  // Splits the flattened style by name: of `{ paddingVertical: 8, borderRadius: 4 }`, the padding
  // goes to the scrolled content and the radius stays on the frame.
  const entries = Object.entries(StyleSheet.flatten(style) ?? {});
  const isInner = ([name]: [string, unknown]) => name.startsWith('padding');
  return (
    <ScrollView
      bounces={false}
      style={Object.fromEntries(entries.filter((entry) => !isInner(entry)))}
      contentContainerStyle={Object.fromEntries(entries.filter(isInner))}
    >
      {children}
    </ScrollView>
  );
}

/**
 * Android casts the shadow of `elevation` from the view's background, so the panel needs a colour
 * there.
 */
const shadow: ViewStyle = Platform.select({
  android: { backgroundColor: WHITE, elevation: 5 },
  default: { boxShadow: '4px 16px 14px rgba(0, 0, 0, 0.1), 2px 4px 6px rgba(0, 0, 0, 0.1)' },
});

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    top: 0,
    left: 0,
    maxHeight: '100%',
    borderRadius: size(4),
    ...shadow,
  },
  // A tap meanwhile would choose what isn't seen.
  unplaced: { opacity: 0, pointerEvents: 'none' },
});
