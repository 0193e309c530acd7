/*
 * Bundles the app once into the body of a function, then calls that function for each start of a
 * phone, so the bundled modules begin with fresh state. The app's globals are parameters of this
 * function, which hide the real ones. `makeSurroundings` ties them to simulated time, a seeded
 * random source and a log callback.
 */
import { createRequire } from 'node:module';
import { fileURLToPath } from 'node:url';
import { buildSync } from 'esbuild';
import { type Random, randomOf } from '../random.ts';
import type { Time } from './time.ts';
import type { Timers } from './timers.ts';

export type App = typeof import('../app.ts');

/** The globals of one phone's app. They stay the same when the app restarts. */
export type Surroundings = Record<string, unknown>;

const entry = fileURLToPath(new URL('../app.ts', import.meta.url));
/**
 * These serve as parameter names and as keys of the surroundings, so a name without an entry there
 * is undefined in the app.
 */
const names = ['globalThis', 'Date', 'setTimeout', 'clearTimeout', 'Math', 'console', 'fetch'];
let program: ((...args: unknown[]) => void) | undefined;

function build(): (...args: unknown[]) => void {
  // An import without an extension resolves to `.node.ts` before `.ts`.
  const { outputFiles } = buildSync({
    entryPoints: [entry],
    bundle: true,
    write: false,
    format: 'cjs',
    platform: 'node',
    resolveExtensions: ['.node.ts', '.ts', '.js'],
  });
  return new Function('module', 'require', ...names, outputFiles[0]!.text) as typeof build;
}

/** Starts the app with fresh modules: all that it knows of earlier runs is what the phone has stored. */
export function runApp(surroundings: Surroundings): App {
  program ??= build();
  const module = { exports: {} as App };
  program(module, createRequire(entry), ...names.map((name) => surroundings[name]));
  return module.exports;
}

export function makeSurroundings(
  time: Time,
  clock: Timers,
  /** How far the phone's clock runs ahead. */
  lead: number,
  seed: number,
  report: (text: string) => void,
): Surroundings {
  const random: Random = randomOf(seed);
  const timers = new Map<number, () => void>();
  let count = 0;
  class PhoneDate extends Date {
    constructor(...given: []) {
      // Only a date without arguments reads the phone's clock: with a lead of 90,000 it is 90
      // seconds ahead, while `new Date(0)` stays the epoch.
      if (given.length > 0) super(...given);
      else super(time.now + lead);
    }
    static override now = () => time.now + lead;
  }
  const log = (...parts: unknown[]) => report(parts.map(String).join(' '));
  return {
    globalThis: {},
    Date: PhoneDate,
    Math: Object.create(Math, { random: { value: random } }),
    console: { log, warn: log, error: log },
    setTimeout(work: () => void, delay = 0) {
      // Counting continues across restarts, so a new run never reuses an earlier timer's number.
      count += 1;
      timers.set(count, clock.after(delay, work));
      return count;
    },
    clearTimeout(timer: number) {
      timers.get(timer)?.();
      timers.delete(timer);
    },
    fetch: undefined,
  };
}
