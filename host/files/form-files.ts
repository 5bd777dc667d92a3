import type { FileStore } from './file-store';

/**
 * On a device a form takes `{ uri, type, name }` for a file. Browsers want the file itself, so the
 * page's forms look it up.
 */
export function formDataWithFiles(files: FileStore): typeof FormData {
  return class extends FormData {
    override append(name: string, value: unknown, filename?: string): void {
      if (isFormFile(value)) {
        const file = new Blob([files.read(value.uri)], { type: value.type });
        super.append(name, file, value.name ?? filename);
      } else if (value instanceof Blob) {
        super.append(name, value, filename);
      } else {
        super.append(name, String(value));
      }
    }
  };
}

const isFormFile = (value: unknown): value is { uri: string; type?: string; name?: string } =>
  typeof value === 'object' && value !== null && 'uri' in value;
