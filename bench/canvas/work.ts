interface TraceEvent {
  readonly name: string;
  readonly ph: string;
  readonly pid: number;
  readonly tid: number;
  /** In microseconds, as all here. */
  readonly ts: number;
  readonly dur?: number;
  /** Without the time in which other programs had the processor. */
  readonly tdur?: number;
}

/** What a browser has to write down for this. */
export const TRACED = ['toplevel', 'cc'];

const threadOf = ({ pid, tid }: TraceEvent) => `${pid} ${tid}`;

/** Milliseconds that the page's own thread worked for each frame, and on anything else before the next. */
export function workPerFrame(trace: Buffer): number[] {
  const { traceEvents }: { traceEvents: readonly TraceEvent[] } = JSON.parse(trace.toString());
  const named = (name: string) =>
    traceEvents.filter((event) => event.ph === 'X' && event.name === name);
  // Only one page is in sight, so that only its thread makes frames.
  const frames = named('ProxyMain::BeginMainFrame');
  const [first] = frames;
  if (!first) return [];
  const tasks = named('ThreadControllerImpl::RunTask').filter(
    (task) => threadOf(task) === threadOf(first),
  );
  const starts = frames.map(({ ts }) => ts).sort((a, b) => a - b);
  const work = starts.map(() => 0);
  for (const { ts, dur = 0, tdur = 0 } of tasks) {
    const frame = starts.findLastIndex((start) => start <= ts + dur);
    // On some machines the clock for it leaps.
    if (frame >= 0) work[frame] = (work[frame] ?? 0) + Math.min(tdur, dur) / 1000;
  }
  return work;
}
