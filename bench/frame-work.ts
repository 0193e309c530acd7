import type { Page } from 'playwright-core';

type TraceEvent = {
  name: string;
  pid: number;
  tid: number;
  ts: number;
  dur?: number;
  /** The part of `dur` in which the processor worked on it. */
  tdur?: number;
  args?: { name?: string };
};

const CATEGORIES = ['toplevel', 'devtools.timeline', '__metadata'];
const TASK = 'ThreadControllerImpl::RunTask';
const DRAWING = 'AnimationFrame::Render';
const SLOWER = 4;
const REST_MS = 2000;

/** The most that one thread works between two frames, in milliseconds. */
function mostOf(events: readonly TraceEvent[]): number {
  const draws = events.filter(({ name }) => name === DRAWING).map(({ ts }) => ts);
  let [most, work, next] = [0, 0, 0];
  for (const { name, ts, dur = 0, tdur = 0 } of events) {
    if (name !== TASK) continue;
    work += tdur / 1000;
    most = Math.max(most, work);
    for (; draws[next]! <= ts + dur; next += 1) work = 0;
  }
  return most;
}

/** Keeps the page drawing, so that a frame follows after all work. */
function keepDrawing() {
  const drawing = { isOver: false };
  requestAnimationFrame(function draw() {
    if (!drawing.isOver) requestAnimationFrame(draw);
  });
  return drawing;
}

/**
 * The most that a page, or one embedded in it, works for a single frame during an action and shortly after,
 * on a processor four times slower. In processor time, to which other programs don't add.
 */
export async function mostWorkInFrame(page: Page, act: () => Promise<unknown>): Promise<number> {
  const context = page.context();
  const drawing = await page.evaluateHandle(keepDrawing);
  const session = await context.newCDPSession(page);
  const slowDown = (rate: number) => session.send('Emulation.setCPUThrottlingRate', { rate });

  await slowDown(SLOWER);
  const browser = context.browser()!;
  await browser.startTracing(page, { categories: CATEGORIES });
  await act();
  await page.waitForTimeout(REST_MS);
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };
  await slowDown(1);
  await session.detach();
  await drawing.evaluate((each) => {
    each.isOver = true;
  });

  const threads = traceEvents.filter(
    ({ name, args }) => name === 'thread_name' && args?.name === 'CrRendererMain',
  );
  const works = threads.map(({ pid, tid }) =>
    mostOf(traceEvents.filter((event) => event.pid === pid && event.tid === tid).sort((a, b) => a.ts - b.ts)),
  );
  return Math.max(...works);
}
