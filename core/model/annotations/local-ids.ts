import { annotationDebug } from '../../base/logging/annotation-debug';
import { randomString } from '../../base/random';

const ID_LENGTH = 16;

interface IdLink {
  /** Empty until the service has answered. */
  serverId: string;
}

const localToServer = new Map<string, IdLink>();
const serverToLocal = new Map<string, string>();

/** An identifier for an annotation that the service does not know yet. */
export function genLocalId(): string {
  const id = randomString(ID_LENGTH);
  localToServer.set(id, { serverId: '' });
  return id;
}

export function linkId(localId: string, serverId: string): void {
  localToServer.set(localId, Object.assign(linkOf(localId), { serverId }));
  serverToLocal.set(serverId, localId);
  annotationDebug.Reducer('linkId', localId, serverId);
}

/** For requests that wait their turn: they learn the service's identifier also after the board was left. */
export const linkOf = (id: string): IdLink => localToServer.get(id) ?? { serverId: id };

/** For requests: an identifier without a link stands for itself. */
export const toServerId = (id: string): string => linkOf(id).serverId || id;

/** For look-ups in the state: an identifier without a link stands for itself. */
export const toLocalId = (id: string): string => serverToLocal.get(id) ?? id;

export const hasLocalId = (id: string): boolean => localToServer.has(id);
export const hasServerId = (id: string): boolean => serverToLocal.has(id);
export const isLinked = (localId: string): boolean => Boolean(localToServer.get(localId)?.serverId);

/** Links belong to the open board. */
export function clearIdMaps(): void {
  localToServer.clear();
  serverToLocal.clear();
}
