import { createServer } from 'vite';
import { command } from './fail.ts';
import { updateMessageClasses } from './message-classes.ts';
import { portSetting } from './port.ts';

await command(async () => {
  updateMessageClasses();
  // The service loads the message classes at once.
  const { startService } = await import('../service/index.ts');
  const pagePort = portSetting('PLIM_PAGE_PORT', 5173);
  const service = await startService({ port: portSetting('PLIM_SERVICE_PORT', 5180) });
  process.env.PLIM_SERVICE_URL = service.url;
  const page = await createServer({ server: { port: pagePort, strictPort: true } });
  await page.listen().catch(({ message }: Error) => {
    throw new Error(`${message}; choose another port with PLIM_PAGE_PORT.`);
  });
  const address = page.resolvedUrls?.local[0] ?? '';
  console.log(`
  Tablet   ${address}?device=ipad
  Phone    ${address}?device=iphone
  Service  ${service.url}/    mails, people and boards to try
`);
});
