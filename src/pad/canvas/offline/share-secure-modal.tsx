/*
 * Asks the user to put a board on the service before it is shared, and starts the upload. The
 * outer component only ties the visibility to `shareData`; the inner one holds the content and the
 * confirmation. Once confirmed, the active board goes to `putOnline` and the dialog closes without
 * waiting. What comes of it appears elsewhere: the online board opens, or a toast tells of it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'react-redux';
import type { AppAction, AppState } from '#core';
import { useEffectFlag, useIsBoardResting, useIsPlimApiValid } from '../../accessors';
import { T } from '../../i18n';
import {
  Button,
  Container,
  DoubleConfirm,
  FastModal,
  fixedColors,
  GRAY_3,
  IconButton,
  radius,
  space,
  ThemedText,
  textStyles,
  uiColors,
  WHITE,
} from '../../kit';
import { CloseDynamicSvg } from '../../kit/icons';
import { JourneyPicture } from './journey-picture';
import { putOnline } from './put-online';

/**
 * Follows the parameters of `T`, so only ids of this dialog's own texts compile.
 */
type Text = Parameters<typeof T<'share-secure-modal'>>[1]['id'];
const text = (id: Text) => T('share-secure-modal', { id });

interface ShareSecureModalProps {
  /** The dialog is shown for as long as there is something here. */
  shareData: unknown;
  /**
   * The owner has to empty `shareData` here, as the dialog keeps no state of its own for being
   * open.
   */
  onRequestClose: () => void;
}

/** A board that only the user has must go to the service before it can be shared. */
export function ShareSecureModal({ shareData, onRequestClose }: ShareSecureModalProps) {
  return (
    <FastModal
      visible={shareData}
      animationType="slide"
      effectFlag={useEffectFlag()}
      onRequestClose={onRequestClose}
    >
      <PutOnline onRequestClose={onRequestClose} />
    </FastModal>
  );
}

function PutOnline({ onRequestClose }: Pick<ShareSecureModalProps, 'onRequestClose'>) {
  const store = useStore<AppState, AppAction>();
  const { isPlimApiValid } = useIsPlimApiValid();
  // While this holds, the button is disabled without a reason given: the line in the footer speaks
  // only of the API.
  const isOnItsWay = useIsBoardResting();
  const [isConfirming, setConfirming] = useState(false);
  // The board is read from the store at the confirmation rather than at the render, so it is the
  // one open at that moment. `putOnline` catches a failed upload itself and shows the toast only
  // if that board is still open, so nothing here needs its promise.
  const upload = () => {
    putOnline(store, store.getState().channel.activeBoard);
    onRequestClose();
  };
  return (
    <Container label={text('title')} contentContainerStyle={styles.box}>
      <View style={styles.header}>
        <ThemedText role="heading" value={text('title')} style={styles.title} />
        <IconButton
          Icon={CloseDynamicSvg}
          label={T('default-close')}
          fill={WHITE}
          onPress={onRequestClose}
        />
      </View>
      <JourneyPicture to="service" isDark style={styles.picture} />
      <View style={styles.notices}>
        <ThemedText value={text('notice1')} style={styles.notice} />
        <ThemedText value={text('notice2')} style={styles.notice} />
      </View>
      <View style={styles.footer}>
        <ThemedText
          value={isPlimApiValid ? '' : text('footer-message')}
          style={[styles.notice, styles.reason]}
        />
        <Button
          text={text('footer-action')}
          disabled={!isPlimApiValid || isOnItsWay}
          onPress={() => setConfirming(true)}
          style={[styles.action, (!isPlimApiValid || isOnItsWay) && styles.disabled]}
        />
      </View>
      <FastModal
        visible={isConfirming}
        animationType="slide"
        effectFlag={useEffectFlag()}
        onRequestClose={() => setConfirming(false)}
      >
        <DoubleConfirm
          title={text('upload-confirm-modal-title')}
          info={text('upload-confirm-modal-label')}
          positiveText={text('upload-confirm-modal-confirm')}
          positiveCallback={upload}
          negativeText={T('default-cancel')}
          onRequestClose={() => setConfirming(false)}
        />
      </FastModal>
    </Container>
  );
}

/**
 * Shared by the picture and the notices so that their edges line up. Centred in the box of 560, it
 * leaves 40 on either side; in a narrower one `maxWidth` takes over.
 */
const WIDTH = 480;

/**
 * The button lists `disabled` after `action`, so the grey replaces the application colour. The
 * notices have `flex: 1` and take whatever height the other rows leave of the 464.
 */
const styles = StyleSheet.create({
  box: {
    width: 560,
    height: 464,
    borderRadius: radius.m,
    backgroundColor: fixedColors.onlineDialog,
  },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: space.l,
    paddingRight: space.m,
    paddingVertical: space.m,
  },
  title: { ...textStyles.title, color: WHITE },
  picture: { width: WIDTH, maxWidth: '100%', height: 180, alignSelf: 'center' },
  notices: {
    flex: 1,
    width: WIDTH,
    maxWidth: '100%',
    alignSelf: 'center',
    justifyContent: 'center',
    gap: space.xs,
  },
  notice: { ...textStyles.note, color: GRAY_3 },
  footer: {
    height: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: space.l,
    borderTopWidth: 1,
    borderTopColor: uiColors.gray6,
  },
  reason: { flex: 1 },
  action: {
    width: 135,
    paddingHorizontal: 0,
    borderRadius: radius.s,
    backgroundColor: fixedColors.application,
  },
  disabled: { opacity: 1, backgroundColor: GRAY_3 },
});
