import type { Ref } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { useTextStyle } from '../text/text-style';
import { useWriting } from './writing';

export interface ThemedTextInputProps extends TextInputProps {
  ref?: Ref<TextInput>;
}

/** The bare text input of the tablet's interface; `TextField` is the one with a border. */
export function ThemedTextInput({ style, ...rest }: ThemedTextInputProps) {
  return <TextInput {...rest} {...useWriting(rest)} style={useTextStyle(style)} />;
}
