/*
 * Shows the panel in which a new thread is begun: a field, its send button and, if linkable, a
 * switch for the link. The text is kept through useDraftField, whose send is given the function
 * that adds the thread. When the field has been laid out it takes the focus, and then room is made
 * for the keyboard. As no thread exists yet, useUnsentAnswer gets undefined and judges a loss by
 * the board and page alone.
 */
import { type Ref, type RefObject, useRef } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { canvasModule } from '#native/canvas/module';
import { T } from '../../i18n';
import {
  IconButton,
  type KeyboardAvoidingHandle,
  space,
  ThemedText,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { LinkedDynamicSvg, UnlinkedDynamicSvg } from '../../kit/icons';
import { useAddThreadAnnotation } from '../annotations';
import type { CommentThreadModalProps } from '.';
import { type Draft, useDraftField } from './draft';
import { MessageField } from './message-field';
import { SendButton } from './send-button';
import { ThreadPanel } from './thread-panel';
import { useUnsentAnswer } from './use-unsent-answer';

interface ThreadCreateViewProps extends CommentThreadModalProps {
  ref?: Ref<View>;
  draft: Draft;
  keyboardRef: RefObject<KeyboardAvoidingHandle | null>;
}

/** Takes the first words of a thread, whose place the user has chosen. */
export function ThreadCreateView(props: ThreadCreateViewProps) {
  const { ref, draft, keyboardRef, linkable, linked } = props;
  // Goes to send as it is, whereas a reply must first be wrapped to name its thread.
  const addThread = useAddThreadAnnotation();
  const input = useRef<TextInput>(null);
  const { text, isSending, write, send } = useDraftField(draft);
  // What is being sent is given back with its answer.
  useUnsentAnswer(undefined, isSending ? '' : text);
  return (
    <ThreadPanel ref={ref} style={styles.panel}>
      <View style={styles.row}>
        <MessageField
          ref={input}
          placeholder={T('comment-create')}
          value={text}
          onChangeText={write}
          isBusy={isSending}
          onLayout={() => {
            // onLayout comes again whenever the size of the field changes, so a new line that
            // makes it grow repeats both the focus and the call for room. The handle is read after
            // the 50 ms, and nothing happens if it is null by then.
            input.current?.focus();
            // The keyboard comes with the focus.
            setTimeout(() => keyboardRef.current?.avoidKeyboard(), 50);
          }}
          style={styles.field}
        />
        <SendButton text={text} isBusy={isSending} onPress={() => send(addThread)} />
      </View>
      {linkable && <LinkRow linked={linked} />}
    </ThreadPanel>
  );
}

/** Lets the thread go along with the object on which it stands. */
function LinkRow({ linked }: { linked: boolean }) {
  // Keeps no state of its own. With linked false a press sends true to the canvas, and the icon,
  // colour and switch stay as they are until the new value comes back as a prop.
  const { themeColors } = useAppThemeDesign();
  return (
    <View style={styles.link}>
      <IconButton
        role="switch"
        aria-checked={linked}
        label={T('comment-link')}
        Icon={linked ? LinkedDynamicSvg : UnlinkedDynamicSvg}
        fill={linked ? themeColors.plim_blue : themeColors.fill_2}
        onPress={() => canvasModule.onAnnotationAllowLink(!linked)}
      />
      <ThemedText value={T('comment-link')} style={[styles.hint, { color: themeColors.fill_2 }]} />
    </View>
  );
}

/**
 * The panel ends at 320. The row with the field may shrink and the link row may not, so long text
 * is cut down to its scrolling field before the switch is pushed out.
 */
const styles = StyleSheet.create({
  panel: { maxHeight: 320, padding: space.m },
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'flex-end', gap: space.xs },
  field: { flex: 1, maxHeight: 220 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    marginTop: space.xs,
    marginLeft: -space.xxs,
  },
  hint: textStyles.note,
});
