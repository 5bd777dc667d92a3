import { UserTypes } from '../people/user-profile';

const known = new Map<string, UserTypes>(Object.values(UserTypes).map((type) => [type, type]));

/** Guests carry their type as free text. */
export const toUserType = (text: string): UserTypes => known.get(text) ?? UserTypes.NORMAL;
