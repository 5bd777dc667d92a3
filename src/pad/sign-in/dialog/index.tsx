/*
 * Shows the sign-in form in a dialog whose visibility lives in the store. One sign-in object holds
 * the current step; the form, the link back and the links that reach the app all work on it. A
 * token that it obtains goes to the hook that replaces the session, and the dialog closes once
 * that is done. A failure leaves the dialog open and shows a toast.
 */
import { useRef } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { actions, Log, useAppDispatch, useLoginModalVisible } from '#core';
import { useGetDeviceTokenAndId, useIncomingLinks } from '../../accessors';
import { T } from '../../i18n';
import { Container, FastModal, radius, showToast, space, Touchable } from '../../kit';
import { AccountContent } from '../form';
import { PadLoginFooter } from '../form/footer';
import { LoginTitle } from '../form/title';
import { LoginContentTypes } from '../methods/types';
import { useAccountSignIn } from '../methods/use-account-sign-in';
import { useCompleteModalSignIn } from './complete-modal-sign-in';

/** Lets somebody who works without an account sign in with one, and go on where they were. */
export function LoginModal() {
  const dispatch = useAppDispatch();
  const close = () => dispatch(actions.ui.setLoginModalVisible(false));
  return (
    <FastModal visible={useLoginModalVisible()} animationType="slide" onRequestClose={close}>
      <LoginModalContent onRequestClose={close} />
    </FastModal>
  );
}

/**
 * The toast gives the same reason for every failure; the cause itself goes to the log only.
 */
function onFailure(error: unknown): void {
  showToast(T('toast-login-failed', { reason: 'unknown' }));
  Log.info('Failed to login: ', error);
}

function LoginModalContent({ onRequestClose }: { onRequestClose: () => void }) {
  // The container gets both refs to keep clear of the keyboard. The one for the input is filled by
  // the form, and only during the step that has an e-mail field.
  const content = useRef<View>(null);
  const emailInput = useRef<TextInput>(null);
  const completeModalSignIn = useCompleteModalSignIn();
  const signIn = useAccountSignIn({
    getDevice: useGetDeviceTokenAndId(),
    // A user who decides against the sign-in when asked about unsent strokes also ends here
    // without an error, so the dialog closes then too. As the second argument, the failure handler
    // covers the completion but not the closing.
    onToken: (token) => completeModalSignIn(token).then(onRequestClose, onFailure),
    onFailure,
  });
  // The step that waits for a mail or a browser is continued by a link that opens the app, not by
  // a press in the dialog.
  useIncomingLinks(signIn.handleAuthLink);
  return (
    <Container
      keyboardAvoid
      keyboardAvoidRef={content}
      keyboardInputRef={emailInput}
      contentContainerStyle={styles.box}
    >
      <LoginBackLink {...signIn} />
      <View ref={content} aria-live="polite">
        <AccountContent signIn={signIn} inputRef={emailInput} />
      </View>
      <PadLoginFooter style={styles.footer} />
    </Container>
  );
}

interface LoginBackLinkProps {
  contentType: LoginContentTypes;
  setContentType: (contentType: LoginContentTypes) => void;
}

function LoginBackLink({ contentType, setContentType }: LoginBackLinkProps) {
  // The first step has nothing to go back to; a blank 48 high takes the place of the link.
  if (contentType === LoginContentTypes.START) return <View style={styles.noLink} />;
  return (
    <View style={styles.back}>
      <Touchable onPress={() => setContentType(LoginContentTypes.START)} style={styles.link}>
        <LoginTitle type="back-to-sign-16" />
      </Touchable>
    </View>
  );
}

/**
 * The link's padding widens the area that can be touched, and the equal negative margin takes it
 * back from the layout, so the text stays where it was. The footer fills the height that is left
 * in the box and sets its text at the bottom.
 */
const styles = StyleSheet.create({
  box: { width: 400, height: 560, paddingHorizontal: space.xl },
  noLink: { height: 48 },
  back: { flexDirection: 'row', justifyContent: 'flex-end', marginVertical: space.xl },
  link: { padding: space.xs, margin: -space.xs, borderRadius: radius.s },
  footer: { flex: 1, justifyContent: 'flex-end', paddingBottom: space.xxl },
});
