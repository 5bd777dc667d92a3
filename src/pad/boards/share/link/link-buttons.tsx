/*
 * Draws the three controls that hand on a board's link: a join code, the copied link, and sharing
 * through other apps. What a press does is left to the hooks from `board-link` and
 * `use-share-code`; here their state becomes text, colours and a bar. The three share one style
 * sheet but no state, so each can be placed alone.
 */
import { StyleSheet, View } from 'react-native';
import { T } from '../../../i18n';
import {
  IconButton,
  LoadingSpinner,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { ShareToAppsSvg } from '../../../kit/icons';
import type { JoinCodeInfo } from '../share-data';
import { useCopyLinkHandler, useShareToAppsHandler } from './board-link';
import { COUNT_DOWN_TIME, useShareCodeHandler } from './use-share-code';

interface ShareCodeButtonProps {
  /**
   * A code that was got earlier, or null. The hook reads it as the initial value of its state, so
   * another value given to a mounted button changes nothing.
   */
  lastRequestCodeInfo: JoinCodeInfo | null;
}

/** Asks for a join code, then shows how long it still works and copies it. */
export function ShareCodeButton({ lastRequestCodeInfo }: ShareCodeButtonProps) {
  const { themeColors } = useAppThemeDesign();
  const { shareCode, countdown, pending, onShareCodeClick } =
    useShareCodeHandler(lastRequestCodeInfo);
  // A code wins over `pending`. Without one the code is an empty string, which is falsy, so the
  // second label is used.
  const text =
    (shareCode && T('share-modal-copy-code', { code: shareCode })) ||
    T(pending ? 'share-modal-create-code' : 'share-modal-get-code');
  // The bar shrinks with the countdown: 150 of 300 seconds left make it 50% wide.
  return (
    <Touchable
      feedback="tint"
      onPress={onShareCodeClick}
      style={[styles.code, { backgroundColor: themeColors.background_11 }]}
    >
      {pending && <LoadingSpinner width={16} />}
      <ThemedText
        value={text}
        numberOfLines={1}
        style={[styles.text, { color: pending ? themeColors.fill_2 : themeColors.fill_13 }]}
      />
      {shareCode !== '' && (
        <View style={[styles.track, { backgroundColor: themeColors.border_3 }]}>
          <View
            style={[
              styles.bar,
              {
                width: `${(100 * countdown) / COUNT_DOWN_TIME}%`,
                backgroundColor: themeColors.fill_13,
              },
            ]}
          />
        </View>
      )}
    </Touchable>
  );
}

export function CopyLinkButton() {
  const { themeColors } = useAppThemeDesign();
  return (
    <Touchable
      feedback="tint"
      onPress={useCopyLinkHandler()}
      style={[styles.copy, { backgroundColor: themeColors.background_11 }]}
    >
      <ThemedText
        value={T('share-modal-copy-link')}
        numberOfLines={1}
        style={[styles.text, { color: themeColors.fill_13 }]}
      />
    </Touchable>
  );
}

export function ShareToAppsButton() {
  const { themeColors } = useAppThemeDesign();
  return (
    <IconButton
      Icon={ShareToAppsSvg}
      label={T('share-modal-share-to-apps')}
      fill={themeColors.fill_13}
      width={20}
      onPress={useShareToAppsHandler()}
      style={[styles.apps, { backgroundColor: themeColors.background_11 }]}
    />
  );
}

/**
 * `track` has no height of its own and takes that of `bar`. It lies over the bottom edge of the
 * button, where `overflow: 'hidden'` cuts it to the rounded corners.
 */
const styles = StyleSheet.create({
  code: {
    height: 40,
    flexGrow: 1,
    minWidth: 180,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xs,
    paddingHorizontal: space.m,
    borderRadius: radius.s,
    overflow: 'hidden',
  },
  track: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  bar: { height: 2 },
  copy: {
    width: 100,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.s,
  },
  apps: { width: 40, height: 40 },
  text: { ...textStyles.note, fontWeight: '500' },
});
