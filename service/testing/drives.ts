import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { addUser } from '../actions/sign-in';
import { Faults } from '../dev-tools/faults';
import { emptyDrive } from '../drives/first-files';
import { createRouter } from '../http/router';
import { createListener } from '../http/server';
import { DriveApp } from '../records/drives';
import { newId, newSecret } from '../records/ids';
import { World } from '../records/world';
import { routes } from '../resources';

/** The stand-in drives of users who have connected them, with a way to look inside. */
export async function startDrives() {
  const server = createServer();
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const world = new World(url);
  const faults = new Faults();
  server.on('request', createListener({ world, faults, find: createRouter(routes) }));

  const requests: string[] = [];
  server.on('request', ({ method, url }) => requests.push(`${method} ${url}`));
  return {
    url,
    faults,
    /** All since the start, as "GET /drives/google/…". */
    requests,
    /** An empty drive of somebody new, whose token is answered for an hour. */
    connect(app: DriveApp) {
      const user = addUser(world, { email: `${newId()}@harbour.example`, displayName: 'Maya' });
      const files = emptyDrive(app);
      world.driveFiles.set(`${app} ${user.email}`, files);
      const accessToken = newSecret();
      const grant = { app, email: user.email, accessToken, expiresAt: Date.now() + 3_600_000 };
      user.drives.set(app, { ...grant, permission: 'edit', isDefault: false, isWithdrawn: false });
      return { files, accessToken };
    },
    close() {
      server.closeAllConnections();
      server.close();
    },
  };
}

export { DriveApp };
