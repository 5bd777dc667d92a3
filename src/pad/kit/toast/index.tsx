import { useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import { useBusEvent, useToasts } from '#common/kit';
import { animationConfigs } from '../motion/layout-animations';
import { space } from '../theme';
import { toastEventNames } from './toast-events';
import {
  type Toast,
  withEndingSignIn,
  withEndingToast,
  withoutToast,
  withToast,
} from './toast-list';
import { useToastRoomTaken } from './toast-room';
import { ToastView } from './toast-view';

export { TOUCH_CAPTURE } from './toast-view';

/** Shows what "ui:show_toast" asks for. It fills a window of its own, above everything else. */
export function ToastStack() {
  const [toasts, setToasts] = useState<readonly Toast[]>([]);

  // A little later, because toasts are asked for in the middle of other changes.
  const change = (next: (shown: readonly Toast[]) => readonly Toast[]) =>
    setTimeout(() => {
      LayoutAnimation.configureNext(animationConfigs.toast);
      setToasts(next);
    });

  useToasts(
    (options) => change((shown) => withToast(shown, options)),
    () => change(withEndingSignIn),
  );
  useBusEvent(toastEventNames.HIDE_TOAST, ({ key }) => {
    change((shown) => withEndingToast(shown, key));
  });

  const top = TOP + useToastRoomTaken();
  return (
    <View role="status" aria-live="polite" style={[StyleSheet.absoluteFill, styles.stack, { top }]}>
      {toasts.map((toast) => (
        <ToastView
          key={toast.key}
          data={toast}
          onLeft={() => change((shown) => withoutToast(shown, toast.id))}
        />
      ))}
    </View>
  );
}

/** Below the bar at the upper edge. */
const TOP = 64;

const styles = StyleSheet.create({
  stack: { alignItems: 'center', gap: space.xs, pointerEvents: 'box-none' },
});
