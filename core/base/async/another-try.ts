/** Milliseconds before the first further try, and the most before a later one. */
const FIRST_PAUSE = 1000;
const LONGEST_PAUSE = 30_000;
/** So many are made without a sign that they could help. */
const TRIES_UNASKED = 6;

/** What requests and the live session have shown of the service. */
class ServiceSigns {
  /** Nothing is tried again from the pocket. */
  isInSight = true;
  /** How often it has come back after it was missed. */
  returns = 0;
  private readonly listeners = new Set<() => void>();
  private isMissed = false;

  noteFailure(): void {
    this.isMissed = true;
  }

  noteAnswer(): void {
    if (this.isMissed) this.noteReturn();
  }

  noteReturn(): void {
    if (this.isMissed) this.returns += 1;
    this.isMissed = false;
    for (const listener of [...this.listeners]) listener();
  }

  readonly onReturn = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };
}

export const serviceSigns = new ServiceSigns();

/**
 * Waits until what has failed so many times is worth another try. One answer may have got lost, so that
 * the first tries come by themselves; later ones only once the service has come back.
 */
export function anotherTry(failures: number): Promise<void> {
  const pause = Math.min(FIRST_PAUSE * 2 ** (failures - 1), LONGEST_PAUSE);
  return new Promise((resolve) => {
    let isRested = false;
    let isCalled = false;
    const endIfDue = () => {
      const isDue = failures > TRIES_UNASKED ? isRested && isCalled : isRested || isCalled;
      if (!isDue || !serviceSigns.isInSight) return;
      clearInterval(timer);
      stopListening();
      resolve();
    };
    const timer = setInterval(() => {
      isRested = true;
      endIfDue();
    }, pause);
    const stopListening = serviceSigns.onReturn(() => {
      isCalled = true;
      endIfDue();
    });
  });
}
