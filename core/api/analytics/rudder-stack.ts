type Values = Readonly<Record<string, unknown>>;

/** What is said of a user. The session's key signs the user in, so it never leaves for analytics. */
export type Traits = Values & { sessionId?: never };

export interface IdentifyOptions {
  userId: string;
  traits: Traits;
  apiOptions?: Values;
}

export interface TrackOptions {
  event: string;
  properties: Values;
  apiOptions?: Values;
}

export interface RudderStackHandlers {
  identify(options: IdentifyOptions): void;
  track(options: TrackOptions): void;
}

/** A client that never becomes ready must not fill the memory; the first calls tell most. */
const longestQueue = 1000;

/** Takes reports at any time and holds them back until the analytics client is set up. */
class RudderStack implements RudderStackHandlers {
  private handlers?: RudderStackHandlers;
  private isReady = false;
  private queue: ((handlers: RudderStackHandlers) => void)[] = [];

  identify(options: IdentifyOptions): void {
    const traits = { ...options.traits };
    this.call((handlers) => handlers.identify({ ...options, traits }));
  }

  track(options: TrackOptions): void {
    const properties = { ...options.properties };
    this.call((handlers) => handlers.track({ ...options, properties }));
  }

  configure(handlers: RudderStackHandlers): void {
    this.handlers = handlers;
  }

  onReady(): void {
    this.isReady = true;
    const held = this.queue;
    this.queue = [];
    for (const call of held) this.call(call);
  }

  private call(call: (handlers: RudderStackHandlers) => void): void {
    if (this.isReady) {
      if (this.handlers) call(this.handlers);
    } else if (this.queue.length < longestQueue) {
      this.queue.push(call);
    }
  }
}

export const rudderStack = new RudderStack();
