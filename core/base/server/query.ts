/** The query of an address, or its continuation when the address has one already. */
export function makeQuery(parameters: ReadonlyMap<string, string>, isContinuation = false): string {
  if (parameters.size === 0) return '';
  const pairs = [...parameters].map(
    ([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(value)}`,
  );
  return (isContinuation ? '&' : '?') + pairs.join('&');
}

export function parseQuery(text?: string): Map<string, string> {
  const query = text?.replace(/^\?/, '');
  if (!query) return new Map();
  return new Map(
    query.split('&').map((piece) => {
      const [name = '', ...value] = piece.split('=');
      return [decodeURIComponent(name), decodeURIComponent(value.join('='))];
    }),
  );
}
