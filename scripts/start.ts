/*
 * Starts the service and the page server in one process and prints the addresses to open. The
 * message classes are updated first, then the service starts, and its address is put into the
 * environment before the page server is created.
 */
import { createServer } from 'vite';
import { command } from './command.ts';
import { updateMessageClasses } from './message-classes.ts';

await command(async () => {
  updateMessageClasses();
  // The service loads the message classes at once.
  const { startService } = await import('../service/index.ts');
  // With port 0 the system chooses, so the page's address is not known yet and the service is
  // given none.
  const pagePort = portSetting('PLIM_PAGE_PORT', 5173);
  const service = await startService({
    port: portSetting('PLIM_SERVICE_PORT', 5180),
    pageUrl: pagePort ? `http://localhost:${pagePort}/` : undefined,
  });
  process.env.PLIM_SERVICE_URL = service.url;
  // strictPort makes Vite fail on a taken port instead of trying the next one; the service has
  // already been told this port.
  const page = await createServer({ server: { port: pagePort, strictPort: true } });
  await page.listen().catch(({ message }: Error) => {
    throw new Error(`${message}; choose another port with PLIM_PAGE_PORT.`);
  });
  const address = page.resolvedUrls?.local[0] ?? '';
  console.log(`
  Tablet   ${address}?device=ipad
  iPhone   ${address}?device=iphone
  Android  ${address}?device=android
  Service  ${service.url}/    mails, people and boards to try
`);
});

/** A port from the environment, or the usual one. */
function portSetting(name: string, usual: number): number {
  const text = process.env[name];
  // Number('') is 0, so without this an empty variable would ask for port 0.
  if (!text) return usual;
  const port = Number(text);
  if (Number.isInteger(port) && port >= 0 && port < 65536) return port;
  throw new Error(`${name} must be a port number from 0 to 65535, not "${text}".`);
}
