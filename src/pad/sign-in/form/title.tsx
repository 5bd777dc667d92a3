/*
 * Draws the titles of the sign-in steps, either as lettering or as plain text. The type selects a
 * string and a size, and the size decides the rest: a large title is a heading, names the page and
 * marks the entry to a new place, while a small one does none of this.
 */
import { use, useEffect } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { stringResources } from '#common/strings';
import { T } from '../../i18n';
import {
  canLetter,
  DialogTitleId,
  enterPlace,
  Lettering,
  ThemedText,
  useAppThemeDesign,
  usePageTitle,
} from '../../kit';

/**
 * Each size is also the key of its text style below.
 */
const LARGE = 24;
const SMALL = 16;

const titles = {
  'sign-24': { id: 'login-sign', size: LARGE },
  'please-sign-sso-24': { id: 'login-please-sign-sso', size: LARGE },
  'please-check-email-24': { id: 'login-please-check-email', size: LARGE },
  'join-with-code-24': { id: 'login-join-with-10-code', size: LARGE },
  'join-with-code-16': { id: 'login-join-with-code', size: SMALL },
  'back-to-sign-16': { id: 'login-back-to-sign', size: SMALL },
} as const;

export interface LoginTitleProps extends ViewProps {
  type: keyof typeof titles;
}

/** The large ones head what the screen shows; the small ones name the ways to and fro. */
export function LoginTitle({ type, ...rest }: LoginTitleProps) {
  const { themeColors } = useAppThemeDesign();
  const { id, size } = titles[type];
  const dialogTitleId = use(DialogTitleId);
  const heading = { role: 'heading', id: dialogTitleId } as const;
  const text = T(id);
  // Inside a dialog there is an id, so the title labels the dialog and the page keeps its own
  // name.
  usePageTitle(size === LARGE && !dialogTitleId && text);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them heads a screen of its own.
  useEffect(() => {
    // Runs again when another title takes over in the same spot, because the effect depends on the
    // id.
    if (size === LARGE) enterPlace();
  }, [id]);
  // Chinese, or a text that the lettering can't draw, falls back to plain text.
  const isDrawn = !stringResources.isChinese() && canLetter(text);
  return (
    <View {...(size === LARGE && heading)} {...rest}>
      {isDrawn ? (
        <Lettering text={text} size={size} color={themeColors.fill_1} />
      ) : (
        <ThemedText value={text} style={styles[size]} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  [LARGE]: { fontSize: LARGE, fontWeight: '600', lineHeight: 30 },
  [SMALL]: { fontSize: SMALL, lineHeight: 20 },
});
