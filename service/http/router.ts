import type { Session, User } from '../records/accounts';
import type { World } from '../records/world';
import type { Fields } from './fields';
import { badRequest } from './refusal';

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';
type Pattern = `${Method} /${string}`;

type Names<P extends string> = P extends `${string}:${infer Name}/${infer Rest}`
  ? Name | Names<`/${Rest}`>
  : P extends `${string}:${infer Name}`
    ? Name
    : never;

/** What every handler is given. */
export interface Call<Name extends string = string> {
  readonly world: World;
  /** The values of the names in the path. */
  readonly at: Readonly<Record<Name, string>>;
  readonly query: Fields;
  readonly body: Fields;
  /** The body as it came, for requests that put a file to an address. */
  readonly bytes: Buffer;
  readonly contentType: string;
  readonly accept: string;
  readonly userAgent: string;
  readonly session: Session | undefined;
  /** Sets the cookie that the client sends with its further requests. */
  setSession(session: Session): void;
}

export interface SignedInCall<Name extends string = string> extends Call<Name> {
  readonly session: Session;
  readonly user: User;
}

/** A handler answers with a `Reply`, a record that goes out as JSON, or nothing. */
type Handler<C> = (call: C) => unknown;

export type Route = {
  readonly method: string;
  readonly segments: readonly string[];
  readonly takesFile: boolean;
} & (
  | { readonly access: 'anyone'; readonly handle: Handler<Call> }
  | { readonly access: 'signedIn'; readonly handle: Handler<SignedInCall> }
);

interface Options {
  /** The body may be as large as a file. */
  readonly takesFile?: boolean;
}

const describe = (pattern: Pattern, { takesFile = false }: Options) => {
  const [method = '', path = ''] = pattern.split(' ');
  return { method, segments: path.split('/'), takesFile };
};

/** A request that needs no session. */
export const anyone = <P extends Pattern>(
  pattern: P,
  handle: Handler<Call<Names<P>>>,
  options: Options = {},
): Route => ({ ...describe(pattern, options), access: 'anyone', handle });

/** A request of a signed-in user; without a session it is refused before the handler runs. */
export const signedIn = <P extends Pattern>(
  pattern: P,
  handle: Handler<SignedInCall<Names<P>>>,
  options: Options = {},
): Route => ({ ...describe(pattern, options), access: 'signedIn', handle });

interface Match {
  readonly route: Route;
  readonly at: Record<string, string>;
}

export function createRouter(routes: readonly Route[]) {
  return (method: string, path: string): Match | undefined => {
    const segments = path.split('/');
    for (const route of routes) {
      if (route.method !== method || route.segments.length !== segments.length) continue;
      const at = matchSegments(route.segments, segments);
      if (at) return { route, at };
    }
    return undefined;
  };
}

function matchSegments(pattern: readonly string[], segments: readonly string[]) {
  const at: Record<string, string> = {};
  for (const [index, part] of pattern.entries()) {
    const segment = segments[index] ?? '';
    if (part.startsWith(':')) {
      if (segment === '') return undefined;
      at[part.slice(1)] = decodeSegment(segment);
    } else if (part !== segment) {
      return undefined;
    }
  }
  return at;
}

function decodeSegment(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    throw badRequest('the address is not encoded properly');
  }
}
