import type { BrowserContext, Page, Request } from 'playwright-core';

/** What somebody wrote to others, and what became of it. */
export interface Words {
  /** All whose field went, or was emptied, without their author leaving it. */
  readonly gone: { text: string; at: number }[];
  /** What was asked of the service, which may have done it. */
  readonly heard: string[];
  /** When the device last offered to copy something. */
  offeredAt: number;
}

export async function followWords(context: BrowserContext, page: Page): Promise<Words> {
  const words: Words = { gone: [], heard: [], offeredAt: 0 };
  const hear = (request: Request) => {
    const { searchParams } = new URL(request.url());
    words.heard.push(...searchParams.values(), request.postData() ?? '');
  };
  const isMessage = (request: Request) =>
    request.method() !== 'GET' && /thread|comment|feedback/.test(request.url());
  context.on('response', (response) => {
    if (response.ok() && isMessage(response.request())) hear(response.request());
  });
  context.on('requestfailed', (request) => {
    const wasSent = !/DISCONNECTED/.test(request.failure()?.errorText ?? '');
    if (wasSent && isMessage(request)) hear(request);
  });
  // What was on its way then comes back when its field is opened again.
  page.on('domcontentloaded', () => words.gone.splice(0));
  await context.exposeBinding('tellGone', (_source, text: string) => {
    words.gone.push({ text, at: Date.now() });
  });
  await context.exposeBinding('tellOffer', () => {
    words.offeredAt = Date.now();
  });
  await context.addInitScript(watchWords);
  return words;
}

/** Whoever presses something else than “Send” may leave what he wrote, and that may take its time. */
function watchWords(): void {
  const LEAVING_TIME = 3000;
  const teller = window as unknown as { tellGone(text: string): void; tellOffer(): void };
  const fields = new Map<HTMLTextAreaElement, { text: string; isSent: boolean }>();
  let lastPress = 0;
  const nameOf = (element: Element) => element.ariaLabel ?? element.textContent.trim();
  const press = (event: Event) => {
    const pressed = event.target instanceof Element && event.target.closest('button, [role]');
    if (!pressed || !/^(Send|Done)$/.test(nameOf(pressed))) lastPress = Date.now();
    else for (const field of fields.values()) field.isSent = true;
  };
  addEventListener('click', press, { capture: true });
  const leave = ({ key }: KeyboardEvent) => {
    if (key === 'Escape') lastPress = Date.now();
  };
  addEventListener('keydown', leave, { capture: true });
  const write = ({ target }: Event) => {
    // What is written on the canvas itself is no message.
    if (!(target instanceof HTMLTextAreaElement) || target.matches('.text-entry')) return;
    fields.set(target, { text: target.value, isSent: false });
  };
  addEventListener('input', write, { capture: true });
  setInterval(() => {
    const buttons = [...document.querySelectorAll('button, [role=button]')];
    if (buttons.some((button) => nameOf(button) === 'Copy my text')) teller.tellOffer();
    for (const [field, written] of fields) {
      if (field.isConnected && field.value === written.text) {
        // Nobody can write on while it is being sent.
        if (!field.readOnly) written.isSent = false;
        continue;
      }
      fields.delete(field);
      const isLeft = !written.isSent && Date.now() - lastPress < LEAVING_TIME;
      if (written.text.trim() && !isLeft) teller.tellGone(written.text);
    }
  }, 200);
}

/** What was written is sent, in a field or offered to copy; this is neither. */
export async function findLostWords(page: Page, words: Words): Promise<string[]> {
  const { gone, heard, offeredAt } = words;
  const fields = await page
    .locator('textarea')
    .evaluateAll((found) => found.map((field) => (field as HTMLTextAreaElement).value));
  // Line by line, as some places write the end of a line in their own way.
  const isKept = (text: string) =>
    [...heard, ...fields].some((place) =>
      text.split('\n').every((line) => place.includes(line.trim())),
    );
  return gone
    .filter(({ text, at }) => offeredAt < at - 500 && !isKept(text))
    .map(({ text }) => text);
}
