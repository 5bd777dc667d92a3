import { useEffect, useState } from 'react';
import type { TextInputProps } from 'react-native';

/** The fields that hold what was typed there and that were not left since, and when that was last. */
const typedIn = new Map<object, number>();

/** Whether the user has typed something in a field since then, and is still at it. */
export const isWritingSince = (time: number): boolean =>
  [...typedIn.values()].some((at) => at >= time);

/** For every field. */
export function useWriting({
  value,
  onChangeText,
  onBlur,
}: TextInputProps): Pick<TextInputProps, 'onChangeText' | 'onBlur'> {
  const [field] = useState({});
  const isEmpty = value === '';
  useEffect(() => {
    // What was sent leaves the field without a key.
    if (isEmpty) typedIn.delete(field);
  }, [field, isEmpty]);
  useEffect(() => () => void typedIn.delete(field), [field]);
  return {
    onChangeText(text) {
      if (text === '') typedIn.delete(field);
      else typedIn.set(field, Date.now());
      onChangeText?.(text);
    },
    onBlur(event) {
      typedIn.delete(field);
      onBlur?.(event);
    },
  };
}
