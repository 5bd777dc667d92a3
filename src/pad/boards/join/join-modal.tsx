/*
 * Keeps the dialog for joining by code and asks for the board. The outer component ties it to a
 * flag in the store, and closing it is a dispatch that turns this flag off. The inner one holds
 * the state of joining and hands it to the code field. An answer either closes the dialog or turns
 * the state into one of the two failures.
 */
import { Keyboard, StyleSheet, View } from 'react-native';
import { actions, useAppDispatch, useJoinModalVisible } from '#core';
import { useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import { Container, FastModal, Header, space } from '../../kit';
import { JoinCodeInput } from './join-code-input';
import { useJoinState } from './use-join-state';

/** Opens a board by the join code that somebody has shared. */
export function JoinModal() {
  const dispatch = useAppDispatch();
  const close = () => dispatch(actions.ui.setJoinModalVisible(false));
  return (
    <FastModal
      visible={useJoinModalVisible()}
      animationType="slide"
      effectFlag={useEffectFlag()}
      onRequestClose={close}
    >
      <JoinModalContent onRequestClose={close} />
    </FastModal>
  );
}

function JoinModalContent({ onRequestClose }: { onRequestClose: () => void }) {
  const dispatch = useAppDispatch();
  const { joinState, setJoinState, noteQuestion } = useJoinState('help');
  const join = (code: string) => {
    // Noted before the request goes out, because the saga gets the same check as isWanted.
    const counts = noteQuestion();
    Keyboard.dismiss();
    dispatch(
      actions.channel.sagaJoinBoard({ code, isWanted: counts }, (result) => {
        // An answer that has come too late must neither close the dialog nor put an error beside a
        // code that it isn't about.
        if (!counts()) return;
        if (result.errMsg === 'success') onRequestClose();
        else setJoinState(result.errData === 'no_permission' ? 'permission' : 'error');
      }),
    );
  };
  return (
    <Container keyboardAvoid contentContainerStyle={styles.box}>
      <Header title={T('home-top-bar-join-label')} onRequestClose={onRequestClose} />
      <View style={styles.body}>
        <JoinCodeInput onJoin={join} joinState={joinState} setJoinState={setJoinState} />
      </View>
    </Container>
  );
}

const styles = StyleSheet.create({
  box: { width: 436 },
  body: { marginHorizontal: space.l, marginTop: space.l, marginBottom: space.xl },
});
