import type { CDPSession } from 'playwright-core';

interface TraceEvent {
  name: string;
  ph: string;
  pid: number;
  tid: number;
  /** Microseconds in which the thread really worked: other processes on the machine don't count. */
  tdur?: number;
}

const REST_MS = 900;

/** The longest piece of work of the page's own thread while something is done, in milliseconds. No frame comes meanwhile. */
export async function longestWork(session: CDPSession, work: () => Promise<unknown>): Promise<number> {
  const events: TraceEvent[] = [];
  const collect = ({ value }: { value: unknown[] }) => void events.push(...(value as TraceEvent[]));
  session.on('Tracing.dataCollected', collect);
  await session.send('Tracing.start', {
    traceConfig: { includedCategories: ['devtools.timeline', 'toplevel'] },
    transferMode: 'ReportEvents',
  });
  await work();
  await new Promise((resolve) => setTimeout(resolve, REST_MS));
  const complete = new Promise((resolve) => session.once('Tracing.tracingComplete', resolve));
  await session.send('Tracing.end');
  await complete;
  session.off('Tracing.dataCollected', collect);
  const script = events.find(({ name }) => name === 'FunctionCall' || name === 'FireAnimationFrame');
  const times = events
    .filter(
      ({ name, ph, pid, tid }) =>
        /RunTask/.test(name) && ph === 'X' && pid === script?.pid && tid === script.tid,
    )
    .map(({ tdur = 0 }) => tdur / 1000);
  return Math.max(0, ...times);
}
