import type { Page } from 'playwright-core';

/** Of the frames drawn during the work, the percentage in which the rows of the list ended above the screen's edge. */
export async function framesWithGap(page: Page, work: () => Promise<unknown>): Promise<number> {
  const count = await page.evaluateHandle(() => {
    const frames = { all: 0, withGap: 0, isOver: false };
    const rows = document.querySelector('[data-row]')!.parentElement!;
    requestAnimationFrame(function look() {
      const last = [...rows.querySelectorAll('[data-row]')].at(-1)!;
      frames.all += 1;
      if (last.getBoundingClientRect().bottom < innerHeight) frames.withGap += 1;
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
