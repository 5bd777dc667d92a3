/*
 * Asks for a board's code and passes it to `useJoinByCode` on the button or the keyboard's return
 * key. The page owns the typed code; the hook reports back through two callbacks, one for an
 * invalid code, which brings up an error, and one for a refused code, which empties the field.
 * Help is shown from the start until the user first empties the field.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { T } from '../i18n';
import { Button, colors, NavigatorBar, PhoneText, space, textStyles } from '../kit';
import { page, router } from '../router';
import { CodeBox } from './code-box';
import { useJoinByCode } from './use-join-by-code';

/**
 * Registers the page and also names it to `router.pop`, so both uses must keep the same key.
 */
const KEY = 'JoinBoardPage';

/** Opens a board by the code that one of its members has told. */
function JoinBoardPage() {
  const [code, setCode] = useState('');
  const [isHelpShown, setIsHelpShown] = useState(true);
  // Holds the code itself rather than a flag. If the answer about an earlier code arrives after
  // another has been typed, the two differ and no error shows.
  const [invalidCode, setInvalidCode] = useState('');
  const joinByCode = useJoinByCode({
    onInvalid: setInvalidCode,
    // Another one may have been typed by then.
    onRefused: (refused) => setCode((typed) => (typed === refused ? '' : typed)),
  });
  // Runs only for the user's own edits. When a refused code is cleared, `setCode` is called
  // directly, so the help stays as it was.
  const change = (next: string) => {
    setCode(next);
    setInvalidCode('');
    // Who has taken back what they typed knows what to type.
    if (next === '') setIsHelpShown(false);
  };
  const join = () => joinByCode(code);

  return (
    <View style={styles.page}>
      <NavigatorBar
        title={T('JoinBoardPage', { id: 'JoinBoard' })}
        leftPressed={() => router.pop(KEY)}
      />
      {/* A tap on the button must reach it although the keyboard is up. */}
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
        <PhoneText style={styles.instruction}>
          {T('JoinBoardPage', { id: 'PleaseEnterCode' })}
        </PhoneText>
        <CodeBox code={code} onChange={change} onSubmit={join} />
        <View aria-live="polite">
          {isHelpShown && (
            <Block
              title={T('JoinBoardPage', { id: 'HelpTitle' })}
              text={T('JoinBoardPage', { id: 'HelpText' })}
            />
          )}
          {invalidCode !== '' && invalidCode === code && (
            <Block
              title={T('JoinBoardPage', { id: 'InvalidCode' })}
              text={T('JoinBoardPage', { id: 'InvalidCodeDesc' })}
              color={colors.wrong}
            />
          )}
        </View>
        <Button text={T('JoinBoardPage', { id: 'Join' })} onPress={join} style={styles.join} />
      </ScrollView>
    </View>
  );
}

/**
 * Title and text share one colour, the muted one of notes unless another is given, as for the
 * error.
 */
interface BlockProps {
  title: string;
  text: string;
  color?: string;
}

const Block = ({ title, text, color = colors.note }: BlockProps) => (
  <View style={styles.block}>
    <PhoneText style={[styles.blockTitle, { color }]}>{title}</PhoneText>
    <PhoneText style={[textStyles.note, { color }]}>{text}</PhoneText>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: {
    width: 311,
    maxWidth: PHONE__WIDTH__ - 2 * space.m,
    alignSelf: 'center',
    paddingTop: space.xl,
    paddingBottom: space.l,
  },
  instruction: { marginBottom: space.s },
  block: { marginTop: space.m, gap: space.xxs },
  blockTitle: { ...textStyles.note, fontWeight: '600' },
  join: { minHeight: 36, marginTop: space.l },
});

export const joinBoardPage = page({ key: KEY }, JoinBoardPage);
