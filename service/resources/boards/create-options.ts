/*
 * Remembers per user which combinations of creation options were used last, newest first, and
 * lists them under the field names of the wire.
 */
import { signedIn } from '../../http/router';

const KEPT = 12;

export const createOptionRoutes = [
  signedIn('GET /boards/create-options', ({ user }) => ({
    options: user.createOptions.map((option) => ({
      option: option.option,
      restricted_type: option.restrictedType,
      fixed_type: option.fixedType,
      template_id: option.templateId,
      used_at: new Date(option.usedAt).toISOString(),
    })),
  })),

  signedIn('POST /boards/create-options', ({ user, body }) => {
    const used = {
      option: body.required('option', 40),
      restrictedType: body.text('restricted_type', 40),
      fixedType: body.text('fixed_type', 40),
      templateId: body.text('template_id', 40),
      usedAt: Date.now(),
    };
    // An entry counts as the same only if all four fields match; using it again moves it to the
    // front with a new time.
    const others = user.createOptions.filter(
      (each) =>
        each.option !== used.option ||
        each.restrictedType !== used.restrictedType ||
        each.fixedType !== used.fixedType ||
        each.templateId !== used.templateId,
    );
    // With twelve others kept, the new entry makes thirteen and the last one drops off.
    user.createOptions = [used, ...others].slice(0, KEPT);
  }),
];
