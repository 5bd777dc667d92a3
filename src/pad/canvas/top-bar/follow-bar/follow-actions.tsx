/*
 * Works out which buttons stand beside the text of the follow bar, and draws such a button. The
 * list depends on who leads: someone who calls the others to follow can end that, and someone
 * whose following is paused can resume or leave it. FollowBar draws the list in its order and also
 * uses its length to decide how much text fits.
 */
import { StyleSheet } from 'react-native';
import { useFollowInfo, usePauseFollow, useSetSpotlightAndStopFollow, useStopFollow } from '#core';
import { usePresentationState } from '../../../accessors';
import { T } from '../../../i18n';
import {
  space,
  ThemedText,
  Touchable,
  textStyles,
  usePadResponsiveLayout,
  useThemeDesign,
} from '../../../kit';

interface FollowAction {
  text: string;
  isMain?: boolean;
  run: () => void;
}

/** What the user can do about the following that goes on. */
export function useFollowActions(): FollowAction[] {
  const { isSmallWidthAndSideShown } = usePadResponsiveLayout();
  const { presentationOn } = usePresentationState();
  const { followPaused, followeeGuestIds, spotlightMeStart } = useFollowInfo();
  const setSpotlight = useSetSpotlightAndStopFollow();
  const pause = usePauseFollow();
  const stop = useStopFollow();
  // The hooks above must run on every render, so the early returns begin only here.
  if (isSmallWidthAndSideShown) return [];
  if (spotlightMeStart && !presentationOn) {
    // With two followers the button says stop; with none yet it says cancel. Both do the same.
    const text = T(followeeGuestIds.length > 0 ? 'default-stop' : 'default-cancel');
    return [{ text, run: () => setSpotlight('stop') }];
  }
  if (!followPaused) return [];
  const resume = { text: T('default-resume'), isMain: true, run: () => pause(false) };
  // During a presentation a paused user can resume but gets no button to unfollow.
  return presentationOn ? [resume] : [resume, { text: T('default-unfollow'), run: stop }];
}

export function FollowActionButton({ text, isMain, run }: FollowAction) {
  const { themeColors } = useThemeDesign();
  return (
    <Touchable onPress={run} style={styles.button}>
      <ThemedText
        value={text}
        numberOfLines={1}
        style={[textStyles.note, isMain && styles.main, { color: themeColors.fill_1 }]}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { height: '100%', justifyContent: 'center', flexShrink: 0, paddingHorizontal: space.xs },
  main: { fontWeight: '500' },
});
