/*
 * Draws a toggle at the foot of a thread. Text, icon and colours follow thread.resolved alone, and
 * a press asks for the opposite value. No guess is shown in advance: the look changes only when a
 * thread with the new value is passed in.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { ThreadAnnotation } from '#core';
import { T } from '../../i18n';
import {
  fixedColors,
  LoadingViewOr,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  WHITE,
} from '../../kit';
import { RadioOnSvg, RadioSvg } from '../../kit/icons';
import { useSetThreadResolved } from '../annotations';

/** Says whether the thread is resolved, and changes it. */
export function ResolveBar({ thread }: { thread: ThreadAnnotation }) {
  const { themeColors } = useAppThemeDesign();
  const setThreadResolved = useSetThreadResolved();
  const [isBusy, setBusy] = useState(false);
  // It is also the key of the Touchable, so a change mounts a new one and no press state is
  // carried over. The busy state belongs to ResolveBar and outlives that.
  const { resolved } = thread;
  const color = resolved ? WHITE : themeColors.fill_2;
  const Icon = resolved ? RadioOnSvg : RadioSvg;
  const backgroundColor = resolved ? fixedColors.switchedOn : themeColors.background_9;
  return (
    <Touchable
      key={`${resolved}`}
      feedback="shade"
      aria-pressed={resolved}
      disabled={isBusy}
      onPress={() => {
        // Set before the request, so that an answer given at once still ends with false. The
        // callback ignores the result: after a failure the bar can be pressed again and asks for
        // the same value.
        setBusy(true);
        setThreadResolved(thread, !resolved, () => setBusy(false));
      }}
      style={[styles.bar, { backgroundColor }, resolved && isBusy && styles.busy]}
    >
      <LoadingViewOr loading={isBusy} width={32}>
        <Icon fill={color} width={18} />
        <ThemedText
          value={T(resolved ? 'comment-resolved' : 'comment-mark')}
          numberOfLines={1}
          style={[styles.text, { color }]}
        />
      </LoadingViewOr>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 32,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xs,
    borderBottomLeftRadius: radius.m,
    borderBottomRightRadius: radius.m,
  },
  busy: { opacity: 0.3 },
  text: textStyles.note,
});
