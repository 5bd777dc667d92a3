import { vi } from 'vitest';

/** Collects what the service, which runs in this process, reports as an error from now on. */
export function hearService(): { readonly errors: string[]; end(): void } {
  const errors: string[] = [];
  const console = vi.spyOn(globalThis.console, 'error');
  console.mockImplementation((...words) => errors.push(words.join(' ')));
  return { errors, end: () => console.mockRestore() };
}
