import { buildUrl } from '#core';

/** Adds to the query of an address that comes from the service, which may have given it one already. */
export function withQuery(address: string, fields: Parameters<typeof buildUrl>[2]): string {
  const query = buildUrl('', '', fields);
  return address + (address.includes('?') ? query.replace('?', '&') : query);
}
