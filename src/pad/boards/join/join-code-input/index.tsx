import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, StyleSheet, TextInput, View } from 'react-native';
import { clipboard } from '#native/device/clipboard';
import { networkEvents } from '#native/device/network-state';
import { T } from '../../../i18n';
import { noFocusRing, radius, useAppThemeDesign, whileWanted } from '../../../kit';
import { Cells } from './cells';
import { CODE_LENGTH, findCode, toCode } from './join-code';
import { JoinStateLines, type JoinStates } from './state-lines';

export type { JoinStates };

export interface JoinCodeInputProps {
  onJoin: (code: string) => void;
  joinState: JoinStates;
  setJoinState: (state: JoinStates) => void;
  /** Takes the field, for what must keep it in sight. */
  inputRef?: RefObject<TextInput | null>;
}

/** Takes the join code of a board, from the clipboard if one is there, and joins once it is whole. */
export function JoinCodeInput({ onJoin, joinState, setJoinState, inputRef }: JoinCodeInputProps) {
  const { themeColors } = useAppThemeDesign();
  const [code, setCode] = useState('');
  const [isFocused, setFocused] = useState(false);
  const [restState] = useState<JoinStates>(joinState === 'loading' ? 'none' : joinState);
  const ownInput = useRef<TextInput>(null);
  const input = inputRef ?? ownInput;

  const join = (whole: string) => {
    setJoinState('loading');
    onJoin(whole);
  };
  const changeCode = (next: string) => {
    if (next === code) return;
    setCode(next);
    if (next.length === CODE_LENGTH) join(next);
    else setJoinState(restState);
  };

  const takeCopied = useEffectEvent((copied: string) => {
    const found = code === '' && findCode(copied);
    if (!found) {
      input.current?.focus();
      return;
    }
    Keyboard.dismiss();
    clipboard.setString('');
    changeCode(found);
  });
  useEffect(
    () =>
      whileWanted((isWanted) => {
        clipboard
          .getString()
          .catch(() => '')
          .then((copied) => isWanted() && takeCopied(copied));
      }),
    [],
  );

  /** The network may have been all that was missing. */
  const joinAgain = useEffectEvent(() => {
    if (joinState === 'error' && code.length === CODE_LENGTH) join(code);
  });
  useEffect(() => {
    const subscription = networkEvents.addListener('networkStateChanged', ({ connected }) => {
      if (connected) joinAgain();
    });
    return () => subscription.remove();
  }, []);

  const correct = useEffectEvent(() => {
    if (code !== '') input.current?.focus();
  });
  useEffect(() => {
    if (joinState === 'error') correct();
  }, [joinState]);

  return (
    <View style={styles.whole}>
      <View
        style={[
          styles.box,
          { borderColor: themeColors.fill_13, outlineColor: themeColors.fill_13 },
          isFocused && styles.focused,
        ]}
      >
        <Cells code={code} />
        <TextInput
          ref={input}
          aria-label={T('join-code-label')}
          value={code}
          onChangeText={(text) => changeCode(toCode(text))}
          onSubmitEditing={() => code.length === CODE_LENGTH && join(code)}
          submitBehavior="submit"
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          keyboardType="number-pad"
          returnKeyType="join"
          autoComplete="off"
          autoCorrect={false}
          caretHidden
          style={[StyleSheet.absoluteFill, styles.input, noFocusRing]}
        />
      </View>
      <JoinStateLines state={joinState} />
    </View>
  );
}

const LEAST_SIZE = 1;

const styles = StyleSheet.create({
  whole: { alignSelf: 'stretch' },
  box: { height: 56, borderWidth: 1, borderRadius: radius.s },
  focused: { outlineWidth: 1, outlineStyle: 'solid' },
  /**
   * The cells alone show the code. What can't be seen at all gets no touches on some devices. The
   * text is too small to be hit: a touch anywhere puts the caret, which nobody sees, behind it.
   */
  input: { color: 'transparent', fontSize: LEAST_SIZE, opacity: 0.02 },
});
