import { randomBytes } from 'node:crypto';
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { appDataCalls } from './calls/app-data.ts';
import { checklistCalls } from './calls/checklists.ts';
import { legalCalls } from './calls/legal.ts';
import { meCalls } from './calls/me.ts';
import { noteCalls } from './calls/notes.ts';
import { projectCalls } from './calls/projects.ts';
import { registrationCalls } from './calls/registration.ts';
import { sessionCalls } from './calls/sessions.ts';
import { taskCalls } from './calls/tasks.ts';
import { workspaceCalls } from './calls/workspaces.ts';
import { Api, refusalAnswer } from './calls.ts';
import { createStamp, type Env, secondsIn } from './env.ts';
import { checkPassword, hashPassword } from './passwords.ts';
import { gone } from './refusals.ts';
import { openData } from './store/data.ts';
import type { Mail } from './store/types.ts';
import { firstSettings } from './tokens.ts';

export interface ServerOptions {
  /** The folder that holds the data; without one it lives in memory only. */
  dataDir?: string;
  /** Opens the test controls and sign-in by provider. */
  test?: boolean;
  publicUrl?: string;
  clock?: () => number;
  /** Gives 24 hex digits. Ids, keys and codes all come from it. */
  randomId?: () => string;
  hashPassword?: (password: string) => string;
  checkPassword?: (password: string, hash: string) => boolean;
  /** Takes the mails that would have been sent. */
  deliver?: (mail: Mail) => void;
}

const families = [
  sessionCalls,
  registrationCalls,
  legalCalls,
  meCalls,
  workspaceCalls,
  appDataCalls,
  projectCalls,
  taskCalls,
  noteCalls,
  checklistCalls,
];

export function createApp(options: ServerOptions = {}) {
  const env = createEnv(options);
  const app = new Hono();
  app.use(
    '/api/*',
    cors({ origin: '*', allowHeaders: ['Authorization', 'Content-Type', 'Idempotency-Key'] }),
  );

  const api = new Api(app, env);
  for (const register of families) register(api);

  app.notFound((c) => refusalAnswer(c, gone('page')));
  app.onError((error, c) => {
    console.error(error);
    return c.json({ message: 'Something went wrong on the server.', code: 'SERVER_ERROR' }, 500);
  });
  return Object.assign(app, { env, close: () => env.data.store.close() });
}

function createEnv(options: ServerOptions): Env {
  if (options.dataDir) mkdirSync(options.dataDir, { recursive: true });
  const now = options.clock ?? Date.now;
  const env: Env = {
    data: openData(options.dataDir ? join(options.dataDir, 'tenvolis.sqlite') : ':memory:'),
    isTest: options.test ?? false,
    publicUrl: options.publicUrl ?? 'http://localhost:4000',
    now,
    stamp: createStamp(now),
    id: options.randomId ?? (() => randomBytes(12).toString('hex')),
    hashPassword: options.hashPassword ?? hashPassword,
    checkPassword: options.checkPassword ?? checkPassword,
    accessTokenSeconds: secondsIn.hour,
    deliver: options.deliver ?? (() => {}),
  };
  if (!env.data.settings.get('settings')) {
    env.data.store.change(() => env.data.settings.put(firstSettings(env)));
  }
  return env;
}
