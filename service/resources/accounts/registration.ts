/*
 * Signs people in by a mailed link, gives devices without an account a user, and lets a signed-in
 * user approve another device. A registration answers with a check code and mails a different
 * secret; the client keeps asking with the check code until the pending entry has a user.
 * Approving a device puts a token on its pending entry and announces it as a change.
 */
import { sendMail } from '../../actions/mails';
import { issueToken, registerDevice } from '../../actions/sign-in';
import { badRequest, forbidden } from '../../http/refusal';
import { anyone, signedIn } from '../../http/router';
import { newSecret } from '../../records/ids';

const MINUTE = 60_000;
/** Addresses of this domain sign in through their company's own page. */
const SINGLE_SIGN_ON_DOMAIN = '@sso.example';

export const registrationRoutes = [
  anyone('POST /users/registration', ({ world, body }) => {
    const email = body.required('email', 254).toLowerCase();
    // Asks for exactly one at sign with something on both sides and no white space: a@b passes,
    // a@b@c does not.
    if (!/^[^\s@]+@[^\s@]+$/.test(email)) throw badRequest('the e-mail address is not valid');

    const checkCode = newSecret();
    // Nothing is stored and no mail is sent on this way, so a later check with this code answers
    // that it is not validated.
    if (email.endsWith(SINGLE_SIGN_ON_DOMAIN)) {
      return {
        check_code: checkCode,
        email_status: 'sso',
        sso_url: `${world.origin}/v1/oauth/r/sso`,
      };
    }
    const pending = {
      email,
      checkCode,
      mailSecret: newSecret(),
      deviceToken: body.text('device_token'),
      expiresAt: Date.now() + 15 * MINUTE,
      user: undefined,
      accessToken: undefined,
    };
    world.pendingEmails.set(checkCode, pending);
    sendMail(world, {
      to: email,
      subject: 'Sign in',
      link: `${world.origin}/sign-in/${pending.mailSecret}`,
    });
    return { check_code: checkCode, email_status: 'normal' };
  }),

  anyone('POST /users/registration/check', ({ world, body }) => {
    // An unknown code and one still waiting for its user get the same answer.
    const pending = world.pendingEmails.get(body.text('check_code'));
    if (!pending?.user) return { validated: false };
    // Only now: a tablet that no longer waits for it keeps what it has.
    pending.accessToken ??= issueToken(world, pending.user, pending.deviceToken).value;
    return { validated: true, access_token: pending.accessToken };
  }),

  anyone('POST /auth/mobile/ipad/users', ({ world, body }) => {
    const device = registerDevice(world, body.required('device_uuid', 200));
    const user = world.users.get(device.userId);
    if (!user) throw forbidden('the device has no user');
    return { device_token: issueToken(world, user).value, device_id: device.id };
  }),

  signedIn('POST /impersonate', ({ world, user, query }) => {
    const pending = world.pendingDevices.get(query.text('request_id'));
    const approver = world.accessTokens.get(pending?.accessToken ?? '')?.userId;
    // Their phone asks again when it got no answer.
    if (approver === user.id) return;
    // A token still on the entry here is not one of this user's, so a second user cannot take over
    // a code that somebody else has approved.
    if (!pending || pending.accessToken) throw forbidden('the code was used or is too old');
    const accessToken = issueToken(world, user).value;
    // Stored on the entry as well as announced, because the check for a repeated request above
    // recognises the approver by this token.
    pending.accessToken = accessToken;
    world.changes.emit({ kind: 'deviceApproved', requestId: pending.requestId, accessToken });
  }),
];
