import { getServerConfig, prodServerConfig } from '#core';

const startsWithAny = (text: string, ...starts: string[]) =>
  starts.some((start) => text.startsWith(start));

/** The board that a link of the service's web application leads to; empty for any other link. */
export function parseAccessibleLink(link: string): string {
  const domain = getServerConfig().domain || prodServerConfig.domain;
  if (!link.startsWith(domain)) return '';
  const [, first, second, third = ''] = new URL(link).pathname.split('/');
  if (first === undefined || second === undefined) return '';
  // Older software named its list of all folders.
  const isChannel = startsWithAny(first, 'folder.', 'smart.', 'channel.', 'profile', 'all_folders');
  if (isChannel) return second;
  if (startsWithAny(second, 'folder.', 'smart.', 'channel.')) return third;
  return first.length === 22 && second.length === 22 ? first : '';
}
