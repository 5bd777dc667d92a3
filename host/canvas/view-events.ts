import type { CanvasViewEvents } from '#native/canvas/view';

/** The callbacks of the mounted view, which are called once the call that caused them has returned. */
export class ViewEvents {
  handlers: Partial<CanvasViewEvents> = {};

  send<Name extends keyof CanvasViewEvents>(
    name: Name,
    ...event: Parameters<CanvasViewEvents[Name]>
  ): void {
    queueMicrotask(() => {
      const handler = this.handlers[name] as ((...event: unknown[]) => void) | undefined;
      handler?.(...event);
    });
  }
}
