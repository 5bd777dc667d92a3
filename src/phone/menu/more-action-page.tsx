/*
 * Slides a menu in from the right over a dimmed backdrop and runs the item chosen from it.
 * `useSidePanel` owns the movement and the refs that guard it, while `MoreActionPage` draws the
 * items and decides when an action runs. A press starts the slide out, waits a fixed pause, closes
 * the page and then acts, provided the home is still open. Deleting the account is the exception,
 * which acts at once.
 */
import { useEffect, useRef } from 'react';
import { Animated, Image, ScrollView, StyleSheet, useAnimatedValue, View } from 'react-native';
import { useAuth } from '../accessors';
import { T } from '../i18n';
import {
  Cover,
  colors,
  HAIRLINE,
  HOME_BAR,
  PhoneText,
  radius,
  STATUS_BAR,
  slideTime,
  space,
  Touchable,
  textStyles,
  useNativeDriver,
} from '../kit';
import { page, router } from '../router';
import { BoardPicture } from './board-picture';
import { type MenuItem, menuItems, useMenuActions } from './menu-items';

const KEY = 'MoreActionPage';
/**
 * Both the panel's width and the offset it starts from, so it begins just outside the right edge.
 * A phone 390 wide gets 310, one 360 wide gets 250, and one narrower than 250 gets its own width.
 */
const ANIMATION_CONTENT_WIDTH = Math.min(PHONE__WIDTH__ < 375 ? 250 : 310, PHONE__WIDTH__);

/**
 * In milliseconds. The panel's movement passes it through `slideTime`; the backdrop's fade out
 * takes it as it is.
 */
const SLIDE = 200;
const FADE_IN = 300;
/** Milliseconds until the panel is gone and the chosen page may show. */
const PAUSE = 300;

/** The side menu: a panel from the right, over the home. */
function MoreActionPage() {
  const { isBusy, left, opacity, close } = useSidePanel();
  const actions = useMenuActions();
  const press = ({ key }: MenuItem) => {
    // Pops the menu without its slide and pushes the question in the same step. With no pause
    // there is no time in which the sign-in could end, so neither `isBusy` nor the home is
    // checked.
    if (key === 'DeleteAccount') {
      router.pop(KEY);
      actions.DeleteAccount();
      return;
    }
    // A second press during the pause would set a second timer and run a second action. A ref
    // holds this because it changes at once, where state would wait for the next render.
    if (isBusy.current) return;
    isBusy.current = true;
    close();
    setTimeout(() => {
      // On a busy phone the panel is still sliding.
      router.close(KEY);
      // The sign-in may have ended meanwhile.
      if (router.isOpen('HomePage')) actions[key]();
    }, PAUSE);
  };

  return (
    <Cover onClose={close}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, { opacity }]} />
      <Animated.View role="menu" style={[styles.panel, { transform: [{ translateX: left }] }]}>
        <Profile />
        <ScrollView showsVerticalScrollIndicator={false}>
          {menuItems.map((item) => (
            <View key={item.key} style={item.isApart && styles.apart}>
              {item.section && (
                <PhoneText style={styles.section}>{T('MoreAlert', { id: item.section })}</PhoneText>
              )}
              <Touchable
                role="menuitem"
                feedback="tint"
                onPress={() => press(item)}
                style={styles.item}
              >
                <item.Icon width={20} color={item.isRed ? colors.signOut : colors.text} />
                <PhoneText numberOfLines={2} style={item.isRed && styles.red}>
                  {T('MoreAlert', { id: item.text })}
                </PhoneText>
              </Touchable>
            </View>
          ))}
        </ScrollView>
      </Animated.View>
    </Cover>
  );
}

/**
 * Gives the panel's offset, the backdrop's opacity and a `close` that works once. An offset of 0
 * is the resting place, and the full width is out of sight. `isBusy` is only kept here; it is the
 * press of an item that reads and sets it.
 */
function useSidePanel() {
  const left = useAnimatedValue(ANIMATION_CONTENT_WIDTH);
  const opacity = useAnimatedValue(0);
  const isClosing = useRef(false);
  const isBusy = useRef(false);
  useEffect(() => {
    Animated.timing(left, { toValue: 0, duration: slideTime(SLIDE), useNativeDriver }).start();
    Animated.timing(opacity, { toValue: 1, duration: FADE_IN, useNativeDriver }).start();
  }, [left, opacity]);

  const close = () => {
    // The cover and a pressed item can both ask to close; the first starts the movement and later
    // calls do nothing. The ref is never set back, so the menu can be closed once for each time it
    // is mounted.
    if (isClosing.current) return;
    isClosing.current = true;
    const out = { duration: slideTime(SLIDE), toValue: ANIMATION_CONTENT_WIDTH, useNativeDriver };
    Animated.timing(left, out).start();
    // The end of the fade closes the page, not the end of the slide. It overrides the duration in
    // `out` and so takes the full 200, whatever `slideTime` gives. After a press the timer calls
    // `router.close` too, at 300.
    Animated.timing(opacity, { ...out, duration: SLIDE, toValue: 0 }).start(() =>
      router.close(KEY),
    );
  };
  return { isBusy, left, opacity, close };
}

/**
 * Fills in for what the account lacks: the application's picture for a missing avatar, and 'Plim'
 * for a missing name. An empty address is left out altogether, so that it takes no space.
 */
function Profile() {
  const { user, userName, email } = useAuth();
  return (
    <View style={styles.profile}>
      <View style={styles.avatar}>
        {user.avatarUrl ? (
          <Image source={{ uri: user.avatarUrl }} style={StyleSheet.absoluteFill} />
        ) : (
          <BoardPicture size={AVATAR} />
        )}
      </View>
      <PhoneText numberOfLines={1} style={styles.name}>
        {userName || 'Plim'}
      </PhoneText>
      {email !== '' && (
        <PhoneText numberOfLines={1} style={styles.email}>
          {email}
        </PhoneText>
      )}
    </View>
  );
}

/**
 * May stand below `Profile`, which reads it only when rendered, but must stand above `styles`,
 * which reads it while the module loads.
 */
const AVATAR = 68;

const styles = StyleSheet.create({
  backdrop: { pointerEvents: 'none', backgroundColor: colors.backdrop },
  panel: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    width: ANIMATION_CONTENT_WIDTH,
    paddingTop: STATUS_BAR + space.l,
    paddingBottom: HOME_BAR,
    backgroundColor: colors.white,
  },
  profile: { alignItems: 'center', paddingBottom: space.s },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: radius.round, overflow: 'hidden' },
  name: { ...textStyles.title, maxWidth: '70%', marginTop: space.s },
  email: { ...textStyles.note, maxWidth: '80%', marginTop: space.xxs, color: colors.note },
  section: {
    ...textStyles.small,
    fontWeight: '600',
    letterSpacing: 0.6,
    color: colors.note,
    marginHorizontal: space.l,
    marginTop: space.m,
    marginBottom: space.xxs,
  },
  apart: {
    borderTopWidth: HAIRLINE,
    borderTopColor: colors.edge,
    marginTop: space.xs,
    paddingTop: space.xs,
  },
  item: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.l,
  },
  red: { color: colors.signOut },
});

export const moreActionPage = page(
  { key: KEY, type: 'alert', gestureEnabled: false },
  MoreActionPage,
);
