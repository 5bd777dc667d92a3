/*
 * Signs users in by way of a named provider and leads them back into the app that asked. The page
 * lists the known users and takes another address as well; its form posts the chosen e-mail
 * address, and the answer is a link of the app's own with a fresh access token at its end. The
 * token routes need no page and answer with the token itself, each for a fixed user. Both ways
 * first find the user by e-mail address and then issue a token, passing on the client's device
 * token.
 */
import { issueToken, userForEmail } from '../../actions/sign-in';
import { document, html } from '../../http/html';
import { notFound } from '../../http/refusal';
import { anyone, type Call } from '../../http/router';
import { UserType } from '../../records/accounts';
import { avatarUrl } from '../../records/wire';
import { returnForms, returnTo } from './return-link';

const PROVIDERS: Readonly<Record<string, string>> = {
  google: 'Google',
  microsoft: 'Microsoft',
  slack: 'Slack',
  sso: 'your company',
};

/** Which link leads back depends on the app that asked. */
const RETURN_LINKS: Readonly<Record<string, string>> = {
  ipad: 'plim-pad://auth?access_token=',
  iphoneV3: 'plim-iphone://auth?access_token=',
};
/**
 * Serves app names without an entry above, such as android-phone.
 */
const OTHER_PHONES = 'plim://auth?access_token=';

const APPLE_USER = 'apple.user@harbour.example';
const WECHAT_USER = 'wechat.user@harbour.example';

function providerName(provider: string): string {
  const name = PROVIDERS[provider];
  if (!name) throw notFound('The provider');
  return name;
}

/** Exchanges the code of a platform's own sign-in; nobody here can check the code. */
function exchange(call: Call, email: string) {
  const { world, query } = call;
  query.required('code');
  const user = userForEmail(world, email, query.text('name', 100));
  return { access_token: issueToken(world, user, query.text('device_token')).value };
}

export const providerRoutes = [
  anyone('GET /oauth/r/:provider', ({ world, at, query }) => {
    // Users without an address are left out, because the button of an entry submits the address as
    // the choice.
    const people = [...world.users.values()].filter(
      (user) => user.type === UserType.NORMAL && user.email !== '',
    );
    // Goes into both forms, since a browser submits only the fields of the form whose button was
    // pressed. Without it the POST would not know which app to lead back to.
    const asked = html`<input type="hidden" name="app" value="${query.text('app')}">
<input type="hidden" name="device_token" value="${query.text('device_token')}">`;
    return document(
      `Sign in with ${providerName(at.provider)}`,
      returnForms(
        `/v1/oauth/r/${encodeURIComponent(at.provider)}`,
        html`${asked}<ul>${people.map(
          (user) => html`<li><img alt="" src="${avatarUrl(world, user)}">
<span class="grow">${user.displayName}<small>${user.email}</small></span>
<button name="email" value="${user.email}">Continue</button></li>`,
        )}</ul>`,
        html`${asked}<input name="email" type="email" required placeholder="Another e-mail address"
aria-label="Another e-mail address"> <button>Continue</button>`,
      ),
    );
  }),
  anyone('POST /oauth/r/:provider', (call) => {
    const { world, at, body } = call;
    // Called for its refusal alone. It stands before the user is looked up, so an unknown provider
    // issues no token.
    providerName(at.provider);
    const user = userForEmail(world, body.required('email', 254));
    const link = RETURN_LINKS[body.text('app')] ?? OTHER_PHONES;
    return returnTo(call, link + issueToken(world, user, body.text('device_token')).value);
  }),

  anyone('GET /oauth/token/apple-ipad', (call) => exchange(call, APPLE_USER)),
  anyone('GET /oauth/token/apple-iphoneV3', (call) => exchange(call, APPLE_USER)),
  anyone('GET /oauth/token/wechat-mobile', (call) => exchange(call, WECHAT_USER)),
];
