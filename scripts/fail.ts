/** Ends a command for a reason that its user can act on: one sentence, no stack trace. */
export function fail(reason: string): never {
  console.error(reason);
  process.exit(1);
}

/** Runs a command; what it throws is told in one sentence. */
export async function command(run: () => Promise<void>): Promise<void> {
  try {
    await run();
  } catch (error) {
    fail(error instanceof Error ? error.message : String(error));
  }
}
