import type { IncomingMessage } from 'node:http';
import { Fields } from './fields';
import { badRequest, Refusal } from './refusal';

const MEGABYTE = 1024 * 1024;
/** Records and forms are small; only files may be larger. */
export const RECORD_LIMIT = MEGABYTE;

export async function readBytes(request: IncomingMessage, limit: number): Promise<Buffer> {
  const tooLarge = () => new Refusal(413, `the body is larger than ${limit / MEGABYTE} MB`);
  if (Number(request.headers['content-length'] ?? 0) > limit) throw tooLarge();
  const chunks: Buffer[] = [];
  let length = 0;
  // Read to its end in any case: whoever is still sending would find the connection broken.
  for await (const chunk of request as AsyncIterable<Buffer>) {
    length += chunk.length;
    if (length <= limit) chunks.push(chunk);
  }
  if (length > limit) throw tooLarge();
  return Buffer.concat(chunks);
}

/** Reads the named values of a body, whether they came as JSON or as a form. */
export async function parseFields(body: Buffer, contentType: string): Promise<Fields> {
  if (body.length === 0) return new Fields();
  if (/^(multipart\/form-data|application\/x-www-form-urlencoded)\b/i.test(contentType)) {
    const reader = new Response(new Uint8Array(body), { headers: { 'content-type': contentType } });
    const form = await reader.formData().catch(() => {
      throw badRequest('the form cannot be read');
    });
    // The toolkit's types, which know no iteration, replace those of the platform here.
    return new Fields(form as unknown as Iterable<[string, unknown]>);
  }
  if (!/^application\/json\b/i.test(contentType)) return new Fields();
  const record = parseJson(body);
  if (typeof record !== 'object' || record === null || Array.isArray(record)) {
    throw badRequest('the JSON body must be a record');
  }
  return new Fields(Object.entries(record));
}

function parseJson(body: Buffer): unknown {
  try {
    return JSON.parse(body.toString('utf8'));
  } catch {
    throw badRequest('the body is no JSON');
  }
}
