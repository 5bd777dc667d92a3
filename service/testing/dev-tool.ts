import type { RunningService } from '../index';

/** Does what the apps have no interface for: whatever the service's own page offers, and faults. */
export async function devTool(service: Pick<RunningService, 'url'>, path: string, json: object) {
  const answer = await fetch(`${service.url}/dev-tools/${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(json),
  });
  return answer.json();
}
