/*
 * Measures two costs of the API client: mapping the records of a long listing, set against parsing
 * its JSON, and whole requests, set against a bare fetch of the same text. The requests go to a
 * local server in a worker, and the two measurements run one after the other. Medians keep a
 * single slow round from deciding the figures.
 */
import { once } from 'node:events';
import { Worker } from 'node:worker_threads';
import '../host/toolkit/globals';
import { PlimApi } from '../core/api/plim-api';
import { mapBoard } from '../core/api/records/board';
import { median } from './median';

/** What the service sends for a channel with many boards. */
const listing = (length: number) =>
  JSON.stringify({
    boards: Array.from({ length }, (_, index) => ({
      board_id: `board${String(index).padStart(17, '0')}`,
      board_name: `Plans of the week ${index}`,
      created_at: 1_700_000_000 + index,
      last_edit_at: 1_710_000_000 + index,
      page_count: 1 + (index % 9),
      creator_id: `user${index % 40}`,
      favorite: index % 11 === 0,
      thumbnail_url_v2: `https://pictures.plim.example/boards/${index}?size=small`,
      preview_url_v2: `https://pictures.plim.example/boards/${index}`,
      background_color: '#F7F7F7',
      background_grid: 'dot',
      board_type: 'normal',
      share_type: 'private',
      shared_perm: 'none',
      open_at: '2024-05-02T10:00:00Z',
    })),
  });

/** Serves the text from a thread of its own, so that its work does not count. */
async function serve(text: string): Promise<{ port: number; server: Worker }> {
  // Port 0 lets the system choose a free one; the worker posts its number only once it listens, so
  // a request sent after that finds the server ready.
  const server = new Worker(
    `const { parentPort, workerData } = require('node:worker_threads');
     const server = require('node:http').createServer((request, response) => {
       response.setHeader('content-type', 'application/json').end(workerData);
     });
     server.listen(0, '127.0.0.1', () => parentPort.postMessage(server.address().port));`,
    { eval: true, workerData: text },
  );
  const [port] = await once(server, 'message');
  return { port, server };
}

async function measureMapping(): Promise<void> {
  const text = listing(5000);
  const parsing: number[] = [];
  const mapping: number[] = [];
  // Each round parses anew, so that the mapping gets fresh objects; the moment in `parsed` ends
  // the one span and begins the other.
  for (let round = 0; round < 60; round++) {
    const start = performance.now();
    const { boards } = JSON.parse(text);
    const parsed = performance.now();
    for (const board of boards) mapBoard(board, { userId: 'user1' });
    parsing.push(parsed - start);
    mapping.push(performance.now() - parsed);
  }
  console.log(
    `mapping a listing of 5,000 boards: ${median(mapping).toFixed(1)} ms (parsing its JSON: ${median(parsing).toFixed(1)} ms)`,
  );
}

async function measureRequests(): Promise<void> {
  const { port, server } = await serve(listing(20));
  const base = `http://127.0.0.1:${port}`;
  const api = new PlimApi({ name: 'bench', restBaseUrl: base, wsBaseUrl: '', domain: '' }, {}, {});

  // One request at a time, so the rate follows from how long each takes: 500 in 250 ms are 500 ×
  // 1000 / 250 = 2000 per second.
  const perSecond = async (request: () => Promise<unknown>) => {
    const requests = 500;
    const start = performance.now();
    for (let sent = 0; sent < requests; sent++) await request();
    return (requests * 1000) / (performance.now() - start);
  };
  const bare: number[] = [];
  const client: number[] = [];
  // Taking turns spreads a slow spell of the machine over both.
  for (let round = 0; round < 11; round++) {
    bare.push(await perSecond(async () => (await fetch(`${base}/boards/recent`)).json()));
    client.push(await perSecond(() => api.listBoards({ channelId: 'smart.RECENT' })));
  }
  // A running worker would keep the process alive.
  await server.terminate();
  const [ours, theirs] = [median(client), median(bare)];
  console.log(
    `requests per second: ${ours.toFixed(0)} through the client, ${theirs.toFixed(0)} with a bare fetch (ratio ${(ours / theirs).toFixed(2)})`,
  );
}

await measureMapping();
await measureRequests();
