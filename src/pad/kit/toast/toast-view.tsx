/*
 * Draws one toast and runs its life: it springs in, waits out its time if it hides by itself,
 * springs out, and then tells its owner that it has left. Button taps and the end of the time meet
 * in one function, which runs the matching callback and starts the leaving. Refs hold the timer
 * and the leaving state, so both survive renders without causing any. New data in a mounted view
 * cancel the old timer and begin the cycle again.
 */
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import {
  AccessibilityInfo,
  Animated,
  StyleSheet,
  useAnimatedValue,
  useWindowDimensions,
  View,
} from 'react-native';
import { closeUnasked, noteScreenChange, springIn, springOut, truncate } from '#common/kit';
import { T } from '../../i18n';
import { AvatarView } from '../avatar';
import { CheckSvg, CloseDynamicSvg, ForbiddenSvg } from '../icons';
import { IconButton } from '../press/icon-button';
import { Touchable } from '../press/touchable';
import { ThemedText } from '../text/themed-text';
import {
  fixedColors,
  radius,
  space,
  textStyles,
  uiColors,
  useAppThemeDesign,
  WHITE,
} from '../theme';
import { CountDown } from './count-down';
import type { Toast } from './toast-list';

const WIDEST = 640;
const MARGINS = 48;

/** Other touches in the window of toasts reach the application below it. */
export const TOUCH_CAPTURE = 'plim-touch-capture';

export interface ToastViewProps {
  /**
   * Its identity counts: another object restarts the time, even if all its fields are equal, so
   * the owner has to keep the same object for an unchanged toast.
   */
  data: Toast;
  /** The toast is out of sight. */
  onLeft: () => void;
}

/** One toast, from its coming to its leaving; new data start its time again. */
export function ToastView({ data, onLeft }: ToastViewProps) {
  const progress = useAnimatedValue(0);
  // The pending end of the time, kept so that an answer, new data or unmounting can cancel it.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // True from the start of the leaving until new data come. Meanwhile answers are dropped, so a
  // double tap runs its callback once.
  const isLeaving = useRef(false);
  const buttons = useRef<View>(null);

  // The timer is cleared first, so the time cannot run out during the spring. The buttons are
  // looked up before onLeft, because the ref is emptied once the owner removes the view.
  const leave = () => {
    isLeaving.current = true;
    clearTimeout(timer.current);
    springOut(progress, 20, () => {
      // Until now the buttons have taken what was tapped.
      if (buttons.current) noteScreenChange();
      onLeft();
    });
  };
  const answer = (callback?: () => void) => {
    if (isLeaving.current) return;
    callback?.();
    leave();
  };

  // The callback counts only together with the circle; without one, the time just runs out. A
  // toast hidden by its key comes this way too, with a countDown of 0, so its callback still runs,
  // whereas withEndingSignIn takes the callback away beforehand.
  const onTimeUp = useEffectEvent(() => {
    const callback = data.withCountDownCircle ? data.countDownCallback : undefined;
    closeUnasked(buttons.current, () => answer(callback));
  });
  useEffect(() => {
    // Data that come during the leaving bring the toast back, and its buttons must answer again.
    isLeaving.current = false;
    springIn(progress, 32);
    if (data.text) AccessibilityInfo.announceForAccessibility(data.text);
    if (data.autoHide) timer.current = setTimeout(() => onTimeUp(), data.countDown);
    return () => clearTimeout(timer.current);
  }, [data, progress]);

  // A window 700 wide leaves 652, so the card may grow to 640 and its text keeps to one line. A
  // window 600 wide leaves 552, which is narrow: the text may wrap and the buttons can move below
  // it.
  const room = useWindowDimensions().width - MARGINS;
  const isNarrow = room < WIDEST;
  const { isDark } = useAppThemeDesign();
  const scale = progress.interpolate({ inputRange: [0, 1], outputRange: [0.5, 1] });
  return (
    <Animated.View
      style={[
        styles.card,
        isDark && styles.onDark,
        { maxWidth: Math.min(WIDEST, room), opacity: progress, transform: [{ scale }] },
      ]}
    >
      <View style={[styles.row, isNarrow && styles.broken]}>
        <View style={[styles.message, isNarrow && styles.filling]}>
          {data.withForbid && <ForbiddenSvg fill={fixedColors.destructive} width={20} />}
          {data.withCheck && <CheckSvg fill={fixedColors.onDark} width={20} />}
          {data.avatar && (
            <>
              <AvatarView avatar={data.avatar} style={styles.avatar} />
              <ThemedText
                value={truncate(data.avatar.displayName)}
                style={[styles.text, styles.name]}
              />
            </>
          )}
          {data.text && (
            <ThemedText
              value={data.text}
              numberOfLines={isNarrow ? undefined : 1}
              style={[styles.text, styles.lines]}
            />
          )}
          {data.withCountDownCircle && data.autoHide && (
            <CountDown key={data.id} duration={data.countDown} />
          )}
        </View>
        <Actions toast={data} answer={answer} view={buttons} />
      </View>
      {data.bottomNode}
    </Animated.View>
  );
}

interface ActionsProps {
  toast: Toast;
  answer: (callback?: () => void) => void;
  view: RefObject<View | null>;
}

/**
 * A text for either answer brings the answer buttons, and withClose is then ignored. Without such
 * texts withClose brings the cross, and otherwise nothing is drawn, which leaves the ref null and
 * lets the leaving skip noteScreenChange.
 */
function Actions({ toast, answer, view }: ActionsProps) {
  const { positiveText, positiveCallback, negativeText, negativeCallback, isDestructive } = toast;
  if (!positiveText && !negativeText) {
    if (!toast.withClose) return null;
    return (
      <View ref={view}>
        <IconButton
          nativeID={TOUCH_CAPTURE}
          Icon={CloseDynamicSvg}
          label={T('default-close')}
          fill={fixedColors.onDark}
          width={20}
          onPress={() => answer()}
        />
      </View>
    );
  }
  const positiveColor = isDestructive ? fixedColors.destructive : fixedColors.toastAction;
  return (
    <View ref={view} style={styles.actions}>
      {positiveText && (
        <Action
          text={positiveText}
          color={positiveColor}
          onPress={() => answer(positiveCallback)}
        />
      )}
      {negativeText && (
        <Action text={negativeText} color={WHITE} onPress={() => answer(negativeCallback)} />
      )}
    </View>
  );
}

const Action = ({ text, color, onPress }: { text: string; color: string; onPress: () => void }) => (
  <Touchable nativeID={TOUCH_CAPTURE} onPress={onPress} style={styles.action}>
    <ThemedText value={text} numberOfLines={1} style={[styles.actionText, { color }]} />
  </Touchable>
);

const styles = StyleSheet.create({
  card: {
    borderRadius: radius.s,
    backgroundColor: uiColors.gray1,
    boxShadow: '0 4px 6px rgba(0, 0, 0, 0.2)',
  },
  /** The home is as dark as the card. */
  onDark: { borderWidth: 1, borderColor: uiColors.gray6 },
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.m,
  },
  /** Where one line has no room for it, the message takes more of them, and the buttons stand below. */
  broken: { flexWrap: 'wrap', justifyContent: 'flex-end', rowGap: 0 },
  filling: { flexGrow: 1 },
  message: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: space.s },
  avatar: { width: 26 },
  text: { ...textStyles.note, color: fixedColors.onDark },
  lines: { marginVertical: space.xs },
  name: { flexShrink: 0, fontWeight: '600' },
  actions: { flexDirection: 'row', gap: space.s },
  action: { height: 48, justifyContent: 'center', borderRadius: radius.s },
  actionText: { flexShrink: 0, ...textStyles.note, fontWeight: '500' },
});
