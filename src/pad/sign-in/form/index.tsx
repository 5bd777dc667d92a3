import type { Ref } from 'react';
import type { TextInput } from 'react-native';
import { LoginContentTypes } from '../methods/types';
import type { AccountSignIn } from '../methods/use-account-sign-in';
import { EmailAndProviders } from './email-and-providers';
import { EmailSent } from './email-sent';
import { SsoPending } from './sso-pending';

interface AccountContentProps {
  signIn: AccountSignIn;
  /** The e-mail field, while there is one. */
  inputRef: Ref<TextInput>;
}

/** What screen and dialog show of a sign-in with an account, step by step. */
export function AccountContent({ signIn, inputRef }: AccountContentProps) {
  switch (signIn.contentType) {
    case LoginContentTypes.EMAIL_CHECK:
      return <EmailSent signIn={signIn} />;
    case LoginContentTypes.SSO_PENDING:
      return <SsoPending signIn={signIn} />;
    default:
      return <EmailAndProviders signIn={signIn} inputRef={inputRef} />;
  }
}
