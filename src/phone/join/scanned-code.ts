/** What a scanned text asks for. */
export interface ScannedCode {
  readonly action?: unknown;
  readonly data: string;
}

/** Reads the JSON text of a code, and fails for any other text. */
export function readScannedCode(text: string): ScannedCode {
  const content: unknown = JSON.parse(text);
  const isRecord = typeof content === 'object' && content !== null;
  const { action, data }: { action?: unknown; data?: unknown } = isRecord ? content : {};
  return { action, data: typeof data === 'string' ? data : '' };
}

/** The last part of a link to a shared board, or nothing for any other link. */
export const linkIdIn = (link: string): string => link.split('/b/')[1] ?? '';
