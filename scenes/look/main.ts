import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Browser, Page } from 'playwright-core';
import { launchBrowser, newPhoneContext } from '../harness/browser.ts';
import { connectionOf } from '../harness/connection.ts';
import { type SceneServer, startServer } from '../harness/server.ts';
import { storedSignIn } from '../harness/stored.ts';
import { type Options, readOptions, type View } from './options.ts';
import { save } from './pictures.ts';
import { ready } from './ready.ts';

/** A note's text is in a frame of its own, which loads after the screen. Fails for an empty note. */
const noteText = (page: Page) =>
  page.frameLocator('iframe').last().locator('.ProseMirror', { hasText: /\S/ }).waitFor({ timeout: 10_000 });

/** "/tasks/{projects.Winter menu}" names a record of the demo data in place of its id. */
const addressOf = (route: string, server: SceneServer | undefined) =>
  route.replace(/\{(\w+)\.([^}]+)\}/g, (whole, kind, name) => {
    const ids = server?.ids[kind as keyof SceneServer['ids']];
    return ids?.[name] ?? whole;
  });

/** Returns the picture of one view, and prints everything that went wrong. */
async function picture(browser: Browser, server: SceneServer | undefined, options: Options, view: View) {
  const origin = server?.origin ?? 'http://localhost:4000';
  const stored: Record<string, string> = { '@vemra/language': view.lang };
  if (server && options.as !== 'nobody') {
    Object.assign(stored, await storedSignIn(server, `${options.as}@example.com`));
  }
  const context = await newPhoneContext(browser, { ...options, ...view }, origin, stored);
  const name = `${view.route} ${view.lang} ${view.dark ? 'dark' : 'light'}`;
  const complain = (what: string) => console.log(`[${name}] ${what}`);
  try {
    if (!server) await connectionOf(context).cut(true);
    const page = await context.newPage();
    // No animation is caught halfway.
    await page.emulateMedia({ reducedMotion: 'reduce' });
    page.on('pageerror', (error) => complain(`fails: ${error.stack ?? error}`));
    page.on('console', (message) => {
      if (message.type() === 'error' || message.type() === 'warning') complain(message.text());
    });
    await page.goto(addressOf(view.route, server));
    if (options.do) {
      const actions = await import(pathToFileURL(resolve(options.do)).href);
      await actions.default(page, { server }).catch((error: unknown) => {
        complain(`--do fails: ${error}`);
        process.exitCode = 1;
      });
    }
    if (options.wait) {
      const text = page.getByText(options.wait).filter({ visible: true }).first();
      await text.waitFor({ timeout: 10_000 }).catch(() => {
        complain(`never shows "${options.wait}".`);
        process.exitCode = 1;
      });
    }
    await ready(page).catch(() => {
      complain('never stops loading.');
      process.exitCode = 1;
    });
    if (view.route.startsWith('/blank-note')) await noteText(page).catch(() => {});
    return { name: options.bare ? '' : name, out: view.out, png: await page.screenshot() };
  } finally {
    await context.close();
  }
}

async function main() {
  const options = readOptions(process.argv.slice(2));
  const [browser, server] = await Promise.all([launchBrowser(), options.offline ? undefined : startServer()]);
  try {
    const taken: Awaited<ReturnType<typeof picture>>[] = [];
    const waiting = options.views.map((view, index) => ({ view, index }));
    const phone = async () => {
      for (let next = waiting.shift(); next; next = waiting.shift()) {
        taken[next.index] = await picture(browser, server, options, next.view);
      }
    };
    await Promise.all([phone(), phone(), phone()]);
    for (const out of new Set(options.outs)) {
      const pictures = taken.filter((each) => each.out === out);
      await save(browser, out, pictures);
      console.log(out);
    }
  } finally {
    await Promise.all([browser.close(), server?.stop()]);
  }
}

main().catch((error) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
