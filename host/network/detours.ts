/** Addresses of other services, each with the one where a stand-in answers for it. */
export type Detours = Readonly<Record<string, string>>;

declare global {
  /** Set by the page that a stand-in service comes with. */
  var __PLIM_DETOURS__: Detours | undefined;
}

/** Leads requests to stand-ins, so that the script can ask for the real addresses. */
export function withDetours(send: typeof fetch, detours: Detours): typeof fetch {
  const lead = (address: string): string => {
    const { origin } = new URL(address, globalThis.location?.href);
    return Object.hasOwn(detours, origin)
      ? detours[origin] + address.slice(origin.length)
      : address;
  };
  return (input, init) => send(input instanceof Request ? input : lead(String(input)), init);
}
