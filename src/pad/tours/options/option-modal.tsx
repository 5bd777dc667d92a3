/*
 * Shows a dialog that holds a draft of one setting. The children draw the draft and change it
 * through `choose`; the save button hands it to `onSave`, while cancelling and closing only call
 * `onRequestClose`.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useIsHomeVisible } from '#core';
import { T } from '../../i18n';
import {
  Body,
  Container,
  FastModal,
  Footer,
  Header,
  space,
  ThemedText,
  textStyles,
} from '../../kit';

export interface PromptProps {
  visible: boolean;
  onRequestClose(): void;
}

interface OptionModalProps<Value> extends PromptProps {
  title: string;
  info: string;
  current: Value;
  onSave(chosen: Value): void;
  children(chosen: Value, choose: (value: Value) => void): ReactNode;
}

/** Asks for a choice, which counts once it is saved. */
export function OptionModal<Value>(props: OptionModalProps<Value>) {
  const { visible, onRequestClose, title, info, current, onSave, children } = props;
  // The draft. A Value must not be a function, since useState would call it instead of keeping it.
  const [chosen, choose] = useState(current);
  const [known, setKnown] = useState(current);
  // Follows a setting that changes elsewhere while this is mounted. If `current` goes from A to B,
  // the draft becomes B during rendering, and React renders again before anything is shown.
  // Storing `known` is what ends this, as the next pass finds both equal.
  if (known !== current) {
    setKnown(current);
    choose(current);
  }
  return (
    <FastModal
      visible={visible}
      animationType="slide"
      effectFlag={useIsHomeVisible()}
      onRequestClose={onRequestClose}
    >
      <Container contentContainerStyle={styles.box}>
        <Header title={title} onRequestClose={onRequestClose} />
        <Body style={styles.body}>
          <ThemedText value={info} style={styles.info} />
          {children(chosen, choose)}
        </Body>
        <Footer
          negativeText={T('default-cancel')}
          negativeCallback={onRequestClose}
          positiveText={T('default-save')}
          positiveCallback={() => {
            onSave(chosen);
            onRequestClose();
          }}
        />
      </Container>
    </FastModal>
  );
}

const styles = StyleSheet.create({
  box: { width: 540 },
  body: { gap: space.m },
  info: textStyles.body,
});
