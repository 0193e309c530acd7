import type { Page } from 'playwright-core';

const REST_MS = 900;

/** The longest time without a frame, in milliseconds, during the work and what follows from it. */
export async function longestFrame(page: Page, work: () => Promise<unknown>): Promise<number> {
  const watch = await page.evaluateHandle(() => {
    const frames = { longest: 0, last: 0, isOver: false };
    requestAnimationFrame(function look() {
      const now = performance.now();
      if (frames.last) frames.longest = Math.max(frames.longest, now - frames.last);
      frames.last = now;
      if (!frames.isOver) requestAnimationFrame(look);
    });
    return frames;
  });
  await page.waitForTimeout(100);
  await work();
  await page.waitForTimeout(REST_MS);
  return watch.evaluate((frames) => {
    frames.isOver = true;
    return frames.longest;
  });
}

/** The percentage of frames during the work in which the list showed empty space in place of rows. */
export async function framesWithGap(page: Page, work: () => Promise<unknown>): Promise<number> {
  const count = await page.evaluateHandle(() => {
    const frames = { all: 0, withGap: 0, isOver: false };
    const rows = document.querySelector('[data-row]')!.parentElement!;
    const isInView = (room: Element) => {
      const { top, bottom } = room.getBoundingClientRect();
      return bottom > 0 && top < innerHeight;
    };
    requestAnimationFrame(function look() {
      frames.all += 1;
      if ([...rows.querySelectorAll(':scope > :not([data-row])')].some(isInView)) frames.withGap += 1;
      if (!frames.isOver) requestAnimationFrame(look);
    });
    return frames;
  });
  await work();
  return count.evaluate((frames) => {
    frames.isOver = true;
    return (100 * frames.withGap) / frames.all;
  });
}

/** Milliseconds from the end of a tap until a frame is drawn in which a row holds the text. */
export async function timeUntilRow(page: Page, text: string, tap: () => Promise<unknown>): Promise<number> {
  const watch = await page.evaluateHandle((wanted) => {
    const isInView = (row: Element) => {
      const { top } = row.getBoundingClientRect();
      return top >= 0 && top < innerHeight;
    };
    const time = new Promise<number>((resolve) => {
      const look = (since: number) => {
        const rows = [...document.querySelectorAll('[data-row]')];
        const isThere = rows.some((row) => row.textContent.startsWith(wanted) && isInView(row));
        if (isThere) setTimeout(() => resolve(performance.now() - since));
        else requestAnimationFrame(() => look(since));
      };
      addEventListener('touchend', ({ timeStamp }) => look(timeStamp), { capture: true, once: true });
    });
    return { time };
  }, text);
  await tap();
  return watch.evaluate(({ time }) => time);
}
