import { T } from '../../i18n';
import type { GuestAvatarInfo } from './guest-avatars';

export const nameOf = ({ data }: GuestAvatarInfo): string => data.displayName || T('default-name');

/** Only of use for people who are there with several devices. */
export const deviceTextOf = ({ data, isMultipleLogin }: GuestAvatarInfo): string =>
  isMultipleLogin ? T('device-type', { id: data.deviceType }) : '';

/** What is known of it, with a sign between. */
export const joinTexts = (...texts: string[]): string => texts.filter(Boolean).join(' - ');

type Permission = Parameters<typeof T<'dropdown-follow-info'>>[1]['id'];

/** What a guest may do on the board, and on which page they are. */
export function getGuestInfoText({
  permission,
  pageIndex = 0,
}: Partial<Pick<GuestAvatarInfo, 'permission' | 'pageIndex'>>): string {
  const info = (id: Permission) => T('dropdown-follow-info', { id, pageIndex });
  return [permission && info(permission as Permission), pageIndex > 0 && info('page')]
    .filter(Boolean)
    .join(info('separator'));
}
