import type { Locator, Page } from 'playwright-core';

interface Move {
  by?: { x?: number; y?: number };
  onto?: Locator;
  /** Holds still before moving, to pick something up. */
  hold?: boolean;
}

const center = async (locator: Locator) => {
  await locator.scrollIntoViewIfNeeded();
  const box = await locator.boundingBox();
  if (!box) throw new Error(`Nothing to touch: ${locator}`);
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
};

const REST_MS = 80;

/**
 * Waits until the element stands still: one that has just been drawn may still move, and a tap would hit what
 * lies beneath. Gives up after a second, since some things never stand still.
 */
export async function atRest(on: Locator): Promise<Locator> {
  let before = '';
  for (let look = 0; look < 12; look += 1) {
    // Two frames: on a busy computer, none may have been drawn since the last look.
    const element = await on.elementHandle();
    await element?.waitForElementState('stable', { timeout: 1000 }).catch(() => {});
    const place = JSON.stringify(await on.boundingBox());
    if (place === before) break;
    before = place;
    await on.page().waitForTimeout(REST_MS);
  }
  return on;
}

// Long enough for every long press in the app.
const HOLD_MS = 700;
const STEPS = 12;

/** One finger goes down, rests or moves, and goes up. Without a move it is a long press. */
export async function touch(page: Page, on: Locator, move?: Move): Promise<void> {
  // Something may still lie over it, as the splash does at first.
  await (await atRest(on)).tap({ trial: true });
  const from = await center(on);
  const to = move?.onto
    ? await center(move.onto)
    : { x: from.x + (move?.by?.x ?? 0), y: from.y + (move?.by?.y ?? 0) };
  const session = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', at?: { x: number; y: number }) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: at ? [at] : [] });

  const down = send('touchStart', from);
  // A swipe doesn't wait for this event to be handled: on a busy computer it would become a long press.
  if (!move || move.hold) {
    await down.then(() => page.waitForTimeout(HOLD_MS));
    // Lets the page's timers catch up: on a busy computer they are late.
    await page.evaluate(() => new Promise((done) => setTimeout(done)));
  }
  if (move) {
    for (let step = 1; step <= STEPS; step += 1) {
      const part = step / STEPS;
      await send('touchMove', { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part });
      await page.waitForTimeout(16);
    }
  }
  await send('touchEnd');
  await session.detach();
}

/** Two taps, sent together: on a busy computer, the second would otherwise come too late for a double tap. */
export async function tapTwice(page: Page, on: Locator): Promise<void> {
  await (await atRest(on)).tap({ trial: true });
  const at = { ...(await center(on)), button: 'left' as const };
  const session = await page.context().newCDPSession(page);
  await Promise.all(
    [1, 2].flatMap((clickCount) =>
      (['mousePressed', 'mouseReleased'] as const).map((type) =>
        session.send('Input.dispatchMouseEvent', { type, ...at, clickCount }),
      ),
    ),
  );
  await session.detach();
}

type Step = { at: readonly { x: number; y: number }[]; rest?: number };

/** Touches with any number of fingers: each step says where they lie. All go up after the last step. */
export async function fingers(page: Page, steps: readonly Step[]): Promise<void> {
  const session = await page.context().newCDPSession(page);
  let down = 0;
  for (const { at, rest = 30 } of steps) {
    const type = at.length > down ? 'touchStart' : 'touchMove';
    down = at.length;
    await session.send('Input.dispatchTouchEvent', { type, touchPoints: [...at] });
    await page.waitForTimeout(rest);
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await session.detach();
}
