/*
 * Starts the service on the port from the environment, or on the usual one, and reports a failure
 * as a single line with exit code 1.
 */
import { startService } from './index';

const USUAL_PORT = 5180;
const setting = process.env.PLIM_SERVICE_PORT;
/**
 * An empty setting counts as unset; Number would have turned it into 0.
 */
const port = setting ? Number(setting) : USUAL_PORT;

try {
  if (!Number.isInteger(port) || port < 0 || port > 65535) {
    throw new Error(`PLIM_SERVICE_PORT must be a port number, not "${setting}".`);
  }
  const { url } = await startService({ port });
  console.log(`The service answers at ${url}`);
} catch (error) {
  console.error(error instanceof Error ? error.message : String(error));
  process.exitCode = 1;
}
