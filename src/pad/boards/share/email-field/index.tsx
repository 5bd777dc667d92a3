import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import {
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  type TextInput,
  type TextInputKeyPressEventData,
} from 'react-native';
import { isSameEmail, type UserProfile } from '#core';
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
import { addressKeyboard, askForAddresses } from './address-keyboard';
import { checkInvitee, type InviteeRules, isAddress } from './check-address';
import { EmailChip } from './email-chip';

export interface EmailFlowInputHandle {
  readonly emails: readonly string[];
  /** Takes the address as it is, in place of what has been typed. */
  add(email: string): void;
  blur(isCleared?: boolean): void;
  /** Takes away what has been sent. Answers whether that was all, and nothing is being typed. */
  clear(sent: Entered): boolean;
  focus(): void;
  reset(): void;
}

/** The chips, and what is still being typed. */
export interface Entered {
  emails: readonly string[];
  text: string;
}

interface EmailFlowInputProps extends Omit<InviteeRules, 'ownEmail'> {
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
  /** As they are now: a check may end after more was typed, and keys may come before the last one is drawn. */
  const typed = useRef('');
  const chips = useRef(emails);
  const scrollView = useRef<ScrollView>(null);
  const input = useRef<TextInput>(null);
  const isOnline = useIsOnline();
  useEffect(() => askForAddresses(input.current), []);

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
  const putLast = (email: string) =>
    changeEmails((known) => [...known.filter((each) => !isSameEmail(each, email)), email]);
  const reset = () => {
    type('');
    changeEmails(() => []);
  };

  const blur = (isCleared = false) => {
    if (isCleared) {
      reset();
      scrollView.current?.scrollTo({ y: 0, animated: true });
    }
    input.current?.blur();
  };

  useImperativeHandle(props.ref, () => ({
    emails: [...emails],
    add(email) {
      type('');
      putLast(email);
    },
    blur,
    clear(sent) {
      changeEmails((known) => known.filter((email) => !sent.emails.includes(email)));
      if (typed.current === sent.text) type('');
      const isEmpty = chips.current.length === 0 && typed.current === '';
      if (isEmpty) blur(true);
      return isEmpty;
    },
    focus: () => input.current?.focus(),
    reset,
  }));

  /**
   * Makes a chip of the text, unless nobody can be invited by it. The field is free for the next address
   * at once; what stays after a refusal comes back, if nothing else has been typed.
   */
  const submit = async (submitted: string, staying: { refused: string; own: string }) => {
    const address = submitted.trim();
    if (address === '' || !isAddress(address, isOnline)) return;
    type('');
    const rules = { ownEmail: currentUser.email, isFolderSharing, loadTeamUsers };
    const answer = await checkInvitee(address, rules);
    if (answer === 'accepted') putLast(address);
    else if (typed.current === '') type(staying[answer]);
  };

  const onChangeText = (changed: string) => {
    const before = typed.current;
    const entered = changed.trim();
    const isSubmitted = changed.endsWith(' ') && entered !== '';
    type(isSubmitted ? entered : changed);
    if (isSubmitted) void submit(before, { refused: entered, own: entered });
  };

  const onKeyPress = ({ nativeEvent }: NativeSyntheticEvent<TextInputKeyPressEventData>) => {
    props.onKey?.(nativeEvent.key);
    if (nativeEvent.key !== 'Backspace' || typed.current !== '') return;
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
          onSubmitEditing={() => void submit(typed.current, { refused: typed.current, own: '' })}
          onKeyPress={onKeyPress}
          onFocus={props.onFocus}
          onBlur={props.onBlur}
          autoFocus={props.autoFocus}
          placeholder={props.placeHolder}
          placeholderTextColor={fixedColors.placeholder}
          maxLength={64}
          autoCorrect={false}
          autoCapitalize="none"
          {...addressKeyboard}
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
