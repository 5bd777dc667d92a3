/** A request as the developer menus list it. */
export interface SeenRequest {
  url: string;
  method: string;
  /** 0 while the reply is awaited, and when there was none. */
  status: number;
}

const KEPT = 200;

/** The latest requests of the process, oldest first. */
export const fetchNetDataMonitorCache: SeenRequest[] = [];

type Fetch = typeof globalThis.fetch;

/** Notes every request that passes through the given HTTP facility. */
export const networkInterceptor = {
  intercept:
    (fetch: Fetch): Fetch =>
    async (target, settings) => {
      const request = noted(target, settings?.method);
      const reply = await fetch(target, settings);
      request.status = reply.status;
      return reply;
    },
};

/** Addresses are kept without their query, where access tokens travel. */
function noted(target: RequestInfo | URL, method?: string): SeenRequest {
  const isRequest = typeof target === 'object' && 'url' in target;
  const [url = ''] = (isRequest ? target.url : String(target)).split('?');
  const request = { url, method: method ?? (isRequest ? target.method : 'GET'), status: 0 };
  fetchNetDataMonitorCache.push(request);
  if (fetchNetDataMonitorCache.length > KEPT) fetchNetDataMonitorCache.shift();
  return request;
}
