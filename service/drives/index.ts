/*
 * Leads a request to the drive host named in its path and answers it there. findDrive splits the
 * path, and answerDrive finds the user's files by a secret in an open address or else by the
 * bearer token, reads the body and tries the routes in turn. Refusals thrown by a handler become
 * replies here; other errors are passed on, except for badly encoded addresses.
 */
import type { IncomingMessage } from 'node:http';
import { readBytes } from '../http/body';
import type { Reply } from '../http/reply';
import type { DriveFiles } from '../records/drive-files';
import type { DriveApp } from '../records/drives';
import type { World } from '../records/world';
import { box, boxUpload } from './box';
import { dropbox, dropboxContent } from './dropbox';
import { driveFilesOf } from './first-files';
import { google } from './google';
import { type DriveHost, DriveRefusal } from './host';
import { onedrive } from './onedrive';
import { contentRoutes } from './renditions';

/** The drives' own hosts, each below the path where a device's requests for it are led to. */
const hosts: Readonly<Record<string, DriveHost>> = {
  dropbox,
  dropboxContent,
  google,
  onedrive,
  box,
  boxUpload,
};

const LARGEST_BODY = 150 * 1024 * 1024;

export interface DriveRequest {
  readonly host: DriveHost;
  /** Where the host begins. */
  readonly base: string;
  /** Below the host. */
  readonly path: string;
}

/** Nothing for a path of the service itself. */
export function findDrive(path: string): DriveRequest | undefined {
  // "/drives/google/upload/x" gives the base "/drives/google" and the rest "/upload/x". Without a
  // slash after the name nothing matches.
  const [, base = '', name = '', rest = ''] = path.match(/^(\/drives\/([^/]+))(\/.*)$/) ?? [];
  // Asks for own keys only, since a name like "constructor" would otherwise find an inherited
  // member.
  const host = Object.hasOwn(hosts, name) ? hosts[name] : undefined;
  return host && { host, base, path: rest };
}

/** Answers as the drive would; it knows nothing of the service's sessions. */
export async function answerDrive(
  { host, base, path }: DriveRequest,
  { world, request, url }: { world: World; request: IncomingMessage; url: URL },
): Promise<Reply> {
  // "/open/abc/uploads/1" gives the secret "abc" and the path "/uploads/1", which is then matched
  // like any other.
  const [, secret, openPath] = path.match(/^\/open\/([^/]+)(\/.*)$/) ?? [];
  const files = secret
    ? [...world.driveFiles.values()].find((each) => each.secret === secret)
    : filesOfToken(world, host.app, request.headers.authorization);
  // To its end in any case: whoever is still sending would find the connection broken.
  const bytes = await readBytes(request, LARGEST_BODY);
  // A missing or unknown token is answered just like an expired one.
  if (!files) return secret ? host.refuse(404, 'Not found') : host.troubles.expired;

  const wanted = openPath ?? path;
  for (const route of [...host.routes, ...contentRoutes]) {
    const match = route.method === request.method && route.path.exec(wanted);
    // Open routes answer only below a secret and the others only with a token, so a path that fits
    // the wrong kind ends in the 404 below.
    if (!match || route.isOpen !== Boolean(secret)) continue;
    try {
      return await route.handle({
        at: decode(match.groups),
        query: url.searchParams,
        headers: request.headers,
        bytes,
        files,
        addressOf: (at) => `${world.origin}${base}${at}`,
        openAddressOf: (at) => `${world.origin}${base}/open/${files.secret}${at}`,
      });
    } catch (error) {
      if (error instanceof DriveRefusal) return error.reply;
      // Comes from decode, for instance when a name in the path holds "%zz".
      if (error instanceof URIError) return host.refuse(400, 'The address is not encoded properly');
      throw error;
    }
  }
  return host.refuse(404, `No ${request.method} ${wanted}`);
}

/**
 * Decoding follows the matching, so an encoded slash stays within its name and does not split the
 * path.
 */
const decode = (names: Record<string, string> = {}) =>
  Object.fromEntries(
    Object.entries(names).flatMap(([name, text]) =>
      text === undefined ? [] : [[name, decodeURIComponent(text)]],
    ),
  );

function filesOfToken(world: World, app: DriveApp, authorization = ''): DriveFiles | undefined {
  const token = authorization.match(/^Bearer (.+)$/)?.[1];
  for (const user of world.users.values()) {
    const grant = user.drives.get(app);
    // A grant counts only while its time has not run out, even if the token is the right one.
    if (grant && grant.accessToken === token && grant.expiresAt > Date.now()) {
      return driveFilesOf(world, grant);
    }
  }
  return undefined;
}
