import table from './mime-types.json';

/** Types of files by the endings of their names, for drives that tell none. */
export const MimeTypeMap: Readonly<Record<string, string>> = table;

export function mimeTypeOfExtension(extension: string, fallback = ''): string {
  return (Object.hasOwn(MimeTypeMap, extension) && MimeTypeMap[extension]) || fallback;
}

export function mimeTypeOfFileName(name: string, fallback?: string): string {
  const extension = name.includes('.') ? name.slice(name.lastIndexOf('.') + 1) : '';
  return mimeTypeOfExtension(extension.toLowerCase(), fallback);
}

export const UNKNOWN_TYPE = 'application/octet-stream';
