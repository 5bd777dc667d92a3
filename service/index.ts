import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { renewPictures } from './actions/renew-pictures';
import { Faults } from './dev-tools/faults';
import { devToolRoutes } from './dev-tools/routes';
import { createRouter } from './http/router';
import { createListener } from './http/server';
import { openLive } from './live';
import { World } from './records/world';
import { routes } from './resources';
import { seed } from './seed';

export interface ServiceOptions {
  /** 0 takes a free port. */
  readonly port: number;
  /** This machine, as its addresses name it. */
  readonly host?: 'localhost' | '127.0.0.1';
  /** Where the application runs in a browser page. */
  readonly pageUrl?: string;
  /** Prints nothing, for tests. */
  readonly quiet?: boolean;
}

export interface RunningService {
  readonly url: string;
  readonly port: number;
  close(): Promise<void>;
}

/** Room for addresses that name some thousands of boards. */
const LONGEST_HEADERS = 128 * 1024;

/** Starts the stand-in service; its records live until it is closed. */
export async function startService(options: ServiceOptions): Promise<RunningService> {
  const server = createServer({ maxHeaderSize: LONGEST_HEADERS });
  await listen(server, options);
  const { port } = server.address() as AddressInfo;
  const url = `http://${options.host ?? 'localhost'}:${port}`;

  const world = new World(url);
  const faults = new Faults();
  seed(world);
  const find = createRouter([...devToolRoutes(faults, options.pageUrl), ...routes]);
  server.on('request', createListener({ world, faults, find }));

  const closeLive = openLive({ server, world, faults });
  // Last, so that others hear of a change before they hear of the addresses that it led to.
  renewPictures(world);

  if (!options.quiet) {
    world.changes.listen((change) => {
      if (change.kind !== 'mailSent') return;
      const { to, subject, link } = change.mail;
      console.log(`Mail to ${to}: ${subject}\n  ${link}`);
    });
  }
  return {
    url,
    port,
    close: () =>
      new Promise((resolve) => {
        closeLive();
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

function listen(server: Server, { port }: ServiceOptions): Promise<void> {
  return new Promise((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      const taken = error.code === 'EADDRINUSE';
      reject(
        taken
          ? new Error(`Port ${port} is taken; choose another one with PLIM_SERVICE_PORT.`)
          : new Error(`The service cannot listen on port ${port}: ${error.message}.`),
      );
    });
    server.listen(port, '127.0.0.1', resolve);
  });
}
