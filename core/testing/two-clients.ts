import { vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { startClient } from './client';
import { WebSocket } from './web-socket';

/** A service, prepared before anybody signs in, and two people who use it at the same time. */
export async function startTwoClients(prepare?: (service: RunningService) => Promise<void>) {
  vi.stubGlobal('fetch', vi.fn(cookieFetch()));
  vi.stubGlobal('WebSocket', WebSocket);
  // The shortest pause between two tries.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  for (const level of ['info', 'debug', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  const service = await startService({ port: 0, quiet: true });
  await prepare?.(service);
  const maya = await startClient(service, 'maya@test.example', { hasWorkflows: true });
  const sam = await startClient(service, 'sam@test.example', { hasWorkflows: true });
  return {
    service,
    maya,
    sam,
    async stop() {
      maya.stop();
      sam.stop();
      await service.close();
      vi.restoreAllMocks();
      vi.unstubAllGlobals();
    },
  };
}
