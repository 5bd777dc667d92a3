import { use } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { stringResources } from '#common/strings';
import { T } from '../../i18n';
import { DialogTitleId, ThemedText, useAppThemeDesign } from '../../kit';
import { canLetter, Lettering } from '../lettering';

const titles = {
  'sign-24': { id: 'login-sign', size: 24 },
  'please-sign-sso-24': { id: 'login-please-sign-sso', size: 24 },
  'please-check-email-24': { id: 'login-please-check-email', size: 24 },
  'join-with-code-24': { id: 'login-join-with-10-code', size: 24 },
  'join-with-code-16': { id: 'login-join-with-code', size: 16 },
  'back-to-sign-16': { id: 'login-back-to-sign', size: 16 },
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
  const isDrawn = !stringResources.isChinese() && canLetter(text);
  return (
    <View {...(size === 24 && heading)} {...rest}>
      {isDrawn ? (
        <Lettering text={text} size={size} color={themeColors.fill_1} />
      ) : (
        <ThemedText value={text} style={styles[size]} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  24: { fontSize: 24, fontWeight: '600', lineHeight: 30 },
  16: { fontSize: 16, lineHeight: 20 },
});
