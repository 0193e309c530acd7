import { mkdirSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { Browser } from 'playwright-core';
import { test } from 'vitest';
import type { Seed } from '../../server/seed/types.ts';
import { launchBrowser } from './browser.ts';
import { type Phone, type PhoneOptions, startPhone } from './phone.ts';
import { type SceneServer, startServer } from './server.ts';

export interface Stage {
  phone: Phone;
  server: SceneServer;
  /** A second phone, of the same person or another. */
  anotherPhone(options?: PhoneOptions): Promise<Phone>;
}

interface SceneOptions extends PhoneOptions {
  /** What the server holds; the demo data without it. */
  seed?: Seed;
  /** How long it may take, in milliseconds; two minutes without it. */
  timeout?: number;
}

let browser: Promise<Browser> | undefined;

/** All scenes of a worker share one browser, which ends with the worker. If it has crashed, a new one begins. */
function sharedBrowser(): Promise<Browser> {
  browser = browser?.then((open) => (open.isConnected() ? open : launchBrowser())) ?? launchBrowser();
  return browser;
}

/** One scene: a phone with the built app, and a fresh server. */
export function scene(name: string, options: SceneOptions, play: (stage: Stage) => Promise<void>) {
  test(name, { timeout: options.timeout }, async () => {
    const server = await startServer(options.seed);
    const phones: Phone[] = [];
    const anotherPhone = async (its: PhoneOptions = {}) => {
      const phone = await startPhone(await sharedBrowser(), server, its);
      phones.push(phone);
      return phone;
    };
    try {
      await play({ phone: await anotherPhone(options), server, anotherPhone });
    } catch (error) {
      await keepTraces(name, phones, server);
      throw error;
    } finally {
      await Promise.all(phones.map((phone) => phone.close()));
      await server.stop();
    }
  });
}

const out = fileURLToPath(new URL('../.out/', import.meta.url));

/** Leaves what is needed to understand a failure: each screen, what the app complained of, the server's log. */
async function keepTraces(name: string, phones: Phone[], server: SceneServer) {
  const start = `${out}${name.toLowerCase().replace(/\W+/g, '-')}`;
  mkdirSync(out, { recursive: true });
  const complaints = phones.flatMap((phone) => phone.complaints);
  writeFileSync(`${start}.log`, `${[...complaints, '', await server.log()].join('\n')}\n`);
  for (const [index, phone] of phones.entries()) {
    const path = `${start}${index ? `-${index + 1}` : ''}.png`;
    // The page may be what failed.
    await phone.page.screenshot({ path, timeout: 5000 }).catch(() => {});
  }
  console.error(`See ${start}.log and the picture beside it.`);
}
