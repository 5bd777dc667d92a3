/**
 * Forwards tracking events to the handler that was set last. Events that come before there is one
 * are dropped, not kept for later.
 */
type TrackHandler = (...values: unknown[]) => void;

class TrackingDispatcher {
  private handler?: TrackHandler;
  private isV2 = false;

  setHandler(handler: TrackHandler, isV2 = false): void {
    // Both change together: a handler set without the flag turns `trackV2` off.
    this.handler = handler;
    this.isV2 = isV2;
  }

  track(event: string, properties?: object): void {
    this.handler?.('track', event, properties);
  }

  trackTimed(event: string, properties?: object): void {
    this.handler?.('track_timed', event, properties);
  }

  trackTimedEnd(event: string, properties?: object): void {
    this.handler?.('track_timed_end', event, properties);
  }

  trackV2(event: string, ...values: unknown[]): void {
    // Here the event name itself comes first, with no command before it.
    if (this.isV2) this.handler?.(event, ...values);
  }
}

/** Tracking events for whatever handler an application installs; without one they go nowhere. */
export const Analytics = new TrackingDispatcher();
