import { homePage } from '../home';
import type { PageRecord } from '../router';
import { emailLoginPage } from '../sign-in/email-login-page';
import { otherLoginPage } from '../sign-in/other-login-page';

/** All pages. The first one for signing in shows before anything else is known. */
export const routes: readonly PageRecord[] = [otherLoginPage, emailLoginPage, homePage];
