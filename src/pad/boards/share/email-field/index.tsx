import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  type TextInput,
  type TextInputKeyPressEventData,
} from 'react-native';
import type { UserProfile } from '#core';
import { useIsOnline } from '../../../accessors';
import { T } from '../../../i18n';
import {
  fixedColors,
  noFocusRing,
  space,
  ThemedTextInput,
  Touchable,
  textStyles,
} from '../../../kit';
import { type AddressRules, checkAddress } from './check-address';
import { EmailChip } from './email-chip';

export interface EmailFlowInputHandle {
  readonly emails: readonly string[];
  /** Takes the address as it is, in place of what has been typed. */
  add(email: string): void;
  blur(isCleared?: boolean): void;
  focus(): void;
  reset(): void;
}

interface EmailFlowInputProps extends Omit<AddressRules, 'isOnline' | 'ownEmail'> {
  ref?: Ref<EmailFlowInputHandle>;
  label: string;
  placeHolder?: string;
  autoFocus?: boolean;
  /** The addresses entered so far, and what is typed now. */
  onDataChange: (emails: readonly string[]) => void;
  onInputTextChange: (text: string) => void;
  onFocus?: () => void;
  onBlur?: () => void;
  onKey?: (key: string) => void;
  users: readonly UserProfile[];
  showUserName?: boolean;
  currentUser: UserProfile;
}

/** Takes any number of addresses, each of which becomes a chip once it has been checked. */
export function EmailFlowInput(props: EmailFlowInputProps) {
  const { users, showUserName, currentUser, isFolderSharing, loadTeamUsers } = props;
  const [emails, setEmails] = useState<readonly string[]>([]);
  const [text, setText] = useState('');
  /** As they are now, for a check that ends after more was typed. */
  const typed = useRef('');
  const chips = useRef(emails);
  const scrollView = useRef<ScrollView>(null);
  const input = useRef<TextInput>(null);
  const isOnline = useIsOnline();

  const changeEmails = (change: (known: readonly string[]) => readonly string[]) => {
    const changed = change(chips.current);
    chips.current = changed;
    setEmails(changed);
    props.onDataChange(changed);
  };
  const type = (changed: string) => {
    typed.current = changed;
    setText(changed);
    props.onInputTextChange(changed);
  };
  const add = (email: string) => {
    type('');
    changeEmails((known) => [...known.filter((each) => each !== email), email]);
  };
  const reset = () => {
    type('');
    changeEmails(() => []);
  };

  useImperativeHandle(props.ref, () => ({
    emails: [...emails],
    add,
    blur(isCleared = false) {
      if (isCleared) {
        reset();
        scrollView.current?.scrollTo({ y: 0, animated: true });
      }
      input.current?.blur();
    },
    focus: () => input.current?.focus(),
    reset,
  }));

  /** Makes a chip of the text, unless it is no address that can be invited. */
  const submit = async (submitted: string): Promise<'accepted' | 'refused' | 'own'> => {
    const address = submitted.trim();
    if (address === '') return 'refused';
    const before = typed.current;
    const rules = { isOnline, ownEmail: currentUser.email, isFolderSharing, loadTeamUsers };
    const answer = await checkAddress(address, rules);
    if (answer === 'accepted' && typed.current === before) add(address);
    return answer;
  };

  const onSubmitEditing = async () => {
    if ((await submit(text)) === 'own') type('');
  };

  const onChangeText = (changed: string) => {
    const isSubmitted = changed.endsWith(' ') && changed.trim() !== '';
    type(isSubmitted ? changed.trim() : changed);
    if (isSubmitted) void submit(text);
  };

  const onKeyPress = ({ nativeEvent }: NativeSyntheticEvent<TextInputKeyPressEventData>) => {
    props.onKey?.(nativeEvent.key);
    if (nativeEvent.key !== 'Backspace' || text !== '') return;
    changeEmails((known) => known.slice(0, -1));
  };

  return (
    <ScrollView
      ref={scrollView}
      keyboardShouldPersistTaps="handled"
      onContentSizeChange={() => scrollView.current?.scrollToEnd()}
      style={styles.scroll}
    >
      <Touchable
        role="none"
        focusable={false}
        tabIndex={-1}
        feedback="none"
        onPress={() => input.current?.focus()}
        style={styles.flow}
      >
        {emails.map((email) => (
          <EmailChip
            key={email}
            email={email}
            users={users}
            showUserName={showUserName}
            onRemove={() => changeEmails((known) => known.filter((each) => each !== email))}
          />
        ))}
        <ThemedTextInput
          ref={input}
          aria-label={props.label}
          value={text}
          onChangeText={onChangeText}
          onSubmitEditing={onSubmitEditing}
          onKeyPress={onKeyPress}
          onFocus={props.onFocus}
          onBlur={props.onBlur}
          autoFocus={props.autoFocus}
          placeholder={props.placeHolder}
          placeholderTextColor={fixedColors.placeholder}
          maxLength={64}
          autoCorrect={false}
          autoCapitalize="none"
          keyboardType="email-address"
          inputMode="email"
          returnKeyType="done"
          returnKeyLabel={T('input-modal-keyboard-done')}
          submitBehavior="submit"
          style={[styles.input, text !== '' && styles.typing, noFocusRing]}
        />
      </Touchable>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  scroll: { flexGrow: 1, flexShrink: 1, maxHeight: 90 },
  flow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: space.xxs,
    padding: space.xxs,
  },
  input: { flexGrow: 1, flexBasis: '20%', minWidth: '20%', height: 30, ...textStyles.note },
  /** Goes on below the chips rather than hide the beginning of an address. */
  typing: { minWidth: '50%' },
});
