/*
 * Shows a file name in an input that stays locked until the edit button is pressed. Typed text
 * goes through onPreChange into local state, and at the end of the editing onNameUpdate gets that
 * text and answers the one to show. A loss of focus ends the editing, and so does submit() through
 * the ref. Touches inside are stopped from bubbling, so that a parent can end the editing on
 * touches elsewhere.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { T } from '../../i18n';
import {
  ClearButton,
  fixedColors,
  IconButton,
  noFocusRing,
  space,
  ThemedTextInput,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { RenameDynamicSvg } from '../../kit/icons';

export interface ExportFileNameEditing {
  /** Ends the editing as any loss of the focus does. */
  cancelEditing(): void;
  /** Hands over what is typed, also while the input still has the focus. */
  submit(): void;
}

interface ExportFileNameEditorProps {
  ref?: Ref<ExportFileNameEditing>;
  /** To start from. */
  name: string;
  /** Answers the name that holds from now on. */
  onNameUpdate: (name: string) => string;
  /** Answers what is to be kept of a text. */
  onPreChange: (text: string) => string;
}

/** A name that can be edited in place. */
export function ExportFileNameEditor({
  ref,
  name,
  onNameUpdate,
  onPreChange,
}: ExportFileNameEditorProps) {
  const { themeColors } = useAppThemeDesign();
  // The prop only gives the first text; a later change of it is not shown.
  const [text, setText] = useState(name);
  const [isEditing, setEditing] = useState(false);
  const input = useRef<TextInput>(null);
  // Focus has to wait for the render that makes the input editable; in the press handler it would
  // still be locked.
  useEffect(() => {
    if (isEditing) input.current?.focus();
  }, [isEditing]);

  // Can run twice for one edit, from the ref and then from the blur, so onNameUpdate has to bear
  // the same text again.
  const submit = () => {
    setText(onNameUpdate(text));
    setEditing(false);
  };
  // Without a dependency list the handle is renewed on each render, so submit sees the latest
  // text. With an empty list it would hand over the first one.
  useImperativeHandle(ref, () => ({ submit, cancelEditing: () => input.current?.blur() }));

  return (
    <View
      onTouchStart={(event) => event.stopPropagation()}
      style={[styles.box, isEditing && { borderBottomColor: themeColors.fill_2 }]}
    >
      <ThemedTextInput
        ref={input}
        aria-label={T('network-export-to-app-file-name', { id: 'label' })}
        maxLength={36}
        editable={isEditing}
        selectionColor={fixedColors.application}
        value={text}
        onChangeText={(typed) => setText(onPreChange(typed))}
        submitBehavior="blurAndSubmit"
        returnKeyType="done"
        onBlur={submit}
        style={[styles.input, noFocusRing]}
      />
      {!isEditing && (
        <IconButton
          Icon={RenameDynamicSvg}
          label={T('network-export-to-app-file-name', { id: 'edit' })}
          width={20}
          onPress={() => setEditing(true)}
          style={styles.edit}
        />
      )}
      {isEditing && text !== '' && (
        <ClearButton input={input} onChangeText={setText} style={styles.clear} />
      )}
    </View>
  );
}

const WIDTH = 216;
/**
 * Placed at the left offset WIDTH, the button spans 216 to 266, outside the box, and the name
 * stays centred.
 */
const EDIT_BUTTON = 50;

const styles = StyleSheet.create({
  box: {
    width: WIDTH,
    height: 52,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  input: {
    width: WIDTH,
    height: '100%',
    paddingHorizontal: space.l,
    textAlign: 'center',
    ...textStyles.note,
    fontWeight: '500',
  },
  edit: { position: 'absolute', left: WIDTH, width: EDIT_BUTTON, height: EDIT_BUTTON },
  clear: { position: 'absolute', right: 0 },
});
