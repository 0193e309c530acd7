import type { Browser, Locator, Page } from 'playwright-core';
import { newPhoneContext, type PhoneLook } from './browser.ts';
import { connectionOf } from './connection.ts';
import { atRest, tapTwice, touch } from './fingers.ts';
import type { SceneServer } from './server.ts';
import { kill, showApp, sleepWhileHidden } from './sleep.ts';
import { storedSignIn } from './stored.ts';

export interface PhoneOptions extends PhoneLook {
  /** The e-mail address of somebody who is signed in on this phone already. */
  as?: string;
  /** Where the app opens. Without it the app is closed until `go` opens it. */
  route?: string;
  /** The phone has no connection when the app starts. */
  startOffline?: boolean;
  /** The app is a page that another device has opened over the network. */
  fromElsewhere?: boolean;
}

export type Phone = Awaited<ReturnType<typeof startPhone>>;

/** A phone with the app on it, and what a person does with it. Each step waits until it can be done. */
export async function startPhone(browser: Browser, server: SceneServer, options: PhoneOptions = {}) {
  const { as, route, startOffline = false, fromElsewhere = false } = options;
  const stored = as ? await storedSignIn(server, as) : {};
  const origin = fromElsewhere ? await server.openToOthers() : server.origin;
  const context = await newPhoneContext(browser, options, origin, stored);
  await context.addInitScript(sleepWhileHidden);
  const complaints: string[] = [];
  const connection = connectionOf(context);
  let page = await open(route, startOffline);

  async function open(path: string | undefined, offline: boolean): Promise<Page> {
    await connection.cut(offline);
    const fresh = await context.newPage();
    fresh.setDefaultTimeout(30_000);
    fresh.on('pageerror', (error) => complaints.push(error.stack ?? String(error)));
    fresh.on('console', (message) => {
      if (message.type() === 'error' || message.type() === 'warning') complaints.push(message.text());
    });
    if (path) await fresh.goto(path);
    return fresh;
  }

  // The topmost element is the last in the page.
  const on = (locator: Locator) => locator.filter({ visible: true }).last();
  const seen = (text: string | RegExp) => on(page.getByText(text));
  /** Finds by the whole label or text, or by a pattern for part of it. Skips what an open window covers. */
  const control = (name: string | RegExp) => {
    const named = page.getByLabel(name, { exact: true }).or(page.getByText(name, { exact: true }));
    return on(named.and(page.locator(':not([inert] *)')));
  };
  const field = (name: string | RegExp) => {
    const named = page.getByLabel(name, { exact: true }).or(page.getByPlaceholder(name, { exact: true }));
    return on(page.locator('input, textarea').and(named));
  };

  return {
    /** For what the steps below don't cover. */
    get page() {
      return page;
    },
    server,
    complaints,
    /** Without what a silent server causes: on a busy computer, it may be silent for seconds. */
    faults: () => complaints.filter((text) => !text.includes('Network request failed')),
    sees: (text: string | RegExp) => seen(text).waitFor(),
    /** Waits until it has gone. */
    missesText: (text: string | RegExp) => seen(text).waitFor({ state: 'hidden' }),
    tap: async (what: string | RegExp | Locator) =>
      (await atRest(typeof what === 'string' || what instanceof RegExp ? control(what) : what)).tap(),
    tapTwice: (name: string | RegExp) => tapTwice(page, control(name)),
    type: (name: string | RegExp, text: string) => field(name).fill(text),
    /** Waits by the page's time, so that the app gets as much done on a busy computer as on a quiet one. */
    wait: (ms: number) => page.evaluate(passTime, ms),
    hold: (name: string | RegExp) => touch(page, control(name)),
    /** Swipes by so many points, beginning on the named element. */
    swipe: (name: string | RegExp, by: { x?: number; y?: number }) => touch(page, control(name), { by }),
    /** Picks an element up with a long press, and drops it on another. */
    drag: (name: string | RegExp, onto: string | RegExp) =>
      touch(page, control(name), { onto: control(onto), hold: true }),
    go: (path: string) => page.goto(path),
    goBack: () => page.goBack(),
    goOffline: () => connection.cut(true),
    comeBack: () => connection.cut(false),
    /** Ends the app and starts it again; what it stored stays. Who ends an app leaves it first, unless it has crashed. */
    async restart({ route: path = '/', offline = false } = {}) {
      await page.evaluate(showApp, false).catch(() => {});
      await page.close();
      page = await open(path, offline);
    },
    /**
     * Switches to another app. Until `returnToApp`, the timers of this one wait. With `endsAfter`, the phone ends it
     * after so many milliseconds, and nothing more is stored: `restart` opens it again.
     */
    async leaveApp({ endsAfter }: { endsAfter?: number } = {}) {
      await page.evaluate(showApp, false);
      if (endsAfter === undefined) return;
      await page.waitForTimeout(endsAfter);
      await kill(page);
    },
    returnToApp: () => page.evaluate(showApp, true),
    close: () => context.close(),
  };
}

/** Runs in the page. Its timers are late while it is busy: many short ones add up what it has lost. */
async function passTime(ms: number): Promise<void> {
  const step = 50;
  for (let left = ms; left > 0; left -= step) await new Promise((done) => setTimeout(done, step));
}
