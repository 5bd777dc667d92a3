/*
 * Draws a page's top bar and hands out a handle by which the page changes it later. The props give
 * the first title and the items at both sides; after that, title and visibility live in the bar's
 * own state, which the handle sets. The left side shows one item, and the right side one or
 * several, whose index goes to `rightPressed`.
 */
import { type Ref, useImperativeHandle, useState } from 'react';
import {
  StatusBar,
  type StatusBarStyle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { T } from '../i18n';
import { BackIcon, type IconView } from './icons';
import { PhoneText } from './phone-text';
import { IconButton, Touchable } from './press';
import { BAR_HEIGHT, colors, STATUS_BAR, space, textStyles } from './theme';

/** A picture to press, with the name by which readers of the screen find it. */
export interface NavImage {
  readonly Icon: IconView;
  /**
   * Also the React key among several images, so the labels of one bar must differ.
   */
  readonly label: string;
}

export interface NavigatorBarHandle {
  /**
   * The callbacks run right after the state is set, which can be before the change is on screen.
   */
  changeTitle(title: string, callback?: () => void): void;
  hiddenLeftItem(isHidden: boolean, callback?: () => void): void;
  hiddenRightItem(isHidden: boolean, callback?: () => void): void;
}

interface NavigatorBarProps {
  ref?: Ref<NavigatorBarHandle>;
  /** The first title; `changeTitle` shows another. */
  title?: string;
  headerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  /**
   * Wins over `leftNavImage`. With neither, the back arrow shows.
   */
  leftNavTitle?: string;
  leftNavImage?: NavImage;
  rightNavTitle?: string;
  rightNavImage?: NavImage;
  /**
   * Wins over `rightNavImage` if it isn't empty, and either of them wins over `rightNavTitle`.
   */
  rightNavImageArray?: readonly NavImage[];
  /**
   * Takes the status bar's settings away too, as they are rendered inside the bar.
   */
  hideNavBar?: boolean;
  hideStatusBar?: boolean;
  statusBarStyle?: StatusBarStyle;
  leftPressed?: () => void;
  rightPressed?: (index: number) => void;
}

/** The top bar of a page: its title, the way back at the left, and what else it offers at the right. */
export function NavigatorBar(props: NavigatorBarProps) {
  const { hideStatusBar = false, statusBarStyle = 'dark-content' } = props;
  const { title: firstTitle = '', leftNavTitle, leftNavImage, leftPressed } = props;
  // Only the first value counts: a new `title` prop in a later render changes nothing.
  const [title, setTitle] = useState(firstTitle);
  const [isLeftHidden, setIsLeftHidden] = useState(false);
  const [isRightHidden, setIsRightHidden] = useState(false);

  // State setters stay the same between renders, so the handle can be made once.
  useImperativeHandle(props.ref, () => {
    const setter =
      <Value,>(set: (value: Value) => void) =>
      (value: Value, callback?: () => void) => {
        set(value);
        callback?.();
      };
    return {
      changeTitle: setter(setTitle),
      hiddenLeftItem: setter(setIsLeftHidden),
      hiddenRightItem: setter(setIsRightHidden),
    };
  }, []);

  // Stands below the hooks, whose order must not change between renders. The handle thus works
  // while the bar is hidden.
  if (props.hideNavBar) return null;
  const back = leftNavImage ?? { Icon: BackIcon, label: T('Navigation', { id: 'Back' }) };
  return (
    <View style={[styles.bar, props.headerStyle]}>
      <StatusBar hidden={hideStatusBar} barStyle={statusBarStyle} backgroundColor={colors.white} />
      <PhoneText role="heading" numberOfLines={1} style={[styles.title, props.titleStyle]}>
        {title}
      </PhoneText>
      {!isLeftHidden && (
        <View style={[styles.side, styles.left]}>
          {leftNavTitle ? (
            <TextItem text={leftNavTitle} onPress={leftPressed} />
          ) : (
            <IconButton {...back} onPress={leftPressed} />
          )}
        </View>
      )}
      {!isRightHidden && (
        <View style={[styles.side, styles.right]}>
          <RightItems {...props} />
        </View>
      )}
    </View>
  );
}

function RightItems(props: NavigatorBarProps) {
  const { rightNavImageArray = [], rightNavImage, rightNavTitle, rightPressed } = props;
  // A missing image becomes an empty list that `flat` removes, so `images` is then empty; a single
  // image becomes a list of one.
  const images = rightNavImageArray.length > 0 ? rightNavImageArray : [rightNavImage ?? []].flat();
  if (images.length === 0) {
    // A lone title reports index 0, as a single image does.
    return rightNavTitle && <TextItem text={rightNavTitle} onPress={() => rightPressed?.(0)} />;
  }
  return images.map((image, index) => (
    <IconButton key={image.label} {...image} onPress={() => rightPressed?.(index)} />
  ));
}

const TextItem = ({ text, onPress }: { text: string; onPress?: () => void }) => (
  <Touchable onPress={onPress}>
    <PhoneText numberOfLines={1} allowFontScaling={false}>
      {text}
    </PhoneText>
  </Touchable>
);

/** Free at each side of the title. */
const SIDES = 60;

/**
 * The sides lie over the bar's padding, so the title stays centred whatever they hold. On a screen
 * of 360 points it has 240.
 */
const styles = StyleSheet.create({
  bar: {
    height: BAR_HEIGHT,
    paddingTop: STATUS_BAR,
    paddingHorizontal: SIDES,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
  },
  title: { ...textStyles.title, textAlign: 'center' },
  side: {
    position: 'absolute',
    top: STATUS_BAR,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
  },
  left: { left: space.m },
  right: { right: space.m },
});
