/*
 * Shows a centred title and text where a list would be, and works out whether a missing network is
 * the reason for it. The offline and failure notices both fill the same page component with
 * translated texts; the failure one also passes a retry button, which ends up below the texts as
 * the children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { isPlimSource, NetStatuses, useActiveSource } from '#core';
import { useNetStatus } from '../accessors';
import { T } from '../i18n';
import { Button, space, ThemedText, textStyles, useAppThemeDesign } from '../kit';

interface PageNoticeProps {
  title: string;
  info: string;
  children?: ReactNode;
}

/** Stands where there would be boards or folders. */
export function PageNotice({ title, info, children }: PageNoticeProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <View aria-live="polite" style={styles.page}>
      <ThemedText role="heading" value={title} style={[styles.text, textStyles.title]} />
      <ThemedText
        value={info}
        style={[styles.text, textStyles.body, { color: themeColors.fill_2 }]}
      />
      {children && <View style={styles.below}>{children}</View>}
    </View>
  );
}

/** Without the network, an empty list says nothing about what the user has. */
export function useIsOffline(): boolean {
  const { netStatus } = useNetStatus();
  // The hook stands left of && so that it runs on each render; on the right it could be skipped,
  // which React forbids. With another source active the result is false whatever the network does,
  // while on this source a status other than Valid counts as offline.
  return isPlimSource(useActiveSource()) && netStatus !== NetStatuses.Valid;
}

export const OfflineNotice = () => (
  <PageNotice title={T('home-boards-offline-title')} info={T('home-boards-offline-info')} />
);

interface FailureNoticeProps {
  title: string;
  /**
   * The result is ignored, so an async function can be passed as it is.
   */
  onTryAgain: () => unknown;
}

export const FailureNotice = ({ title, onTryAgain }: FailureNoticeProps) => (
  <PageNotice title={title} info={T('home-boards-failed-info')}>
    <Button kind="quiet" text={T('home-boards-retry')} onPress={onTryAgain} />
  </PageNotice>
);

const FROM_TOP = 60;

const styles = StyleSheet.create({
  page: { paddingTop: FROM_TOP, alignItems: 'center', gap: space.xs },
  text: { maxWidth: 480, textAlign: 'center' },
  below: { marginTop: space.l },
});
