import { useAttempts } from '../../../kit';
import type { LinkSharing } from './link-access';

/**
 * Shows each change of a board or folder at once, and asks the service for one after the other. What is
 * stored shows again afterwards: the change, what it was before a refusal, or what others chose meanwhile.
 */
export function useLinkSharing(
  owner: string,
  stored: LinkSharing,
  ask: (sharing: LinkSharing) => Promise<unknown>,
) {
  const { shown, attempt } = useAttempts<LinkSharing>(owner);
  const change = (sharing: LinkSharing) => attempt('link', sharing, () => ask(sharing));
  return [shown('link', stored), change] as const;
}
