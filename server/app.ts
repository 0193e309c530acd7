import { randomBytes } from 'node:crypto';
import { existsSync, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { compress } from 'hono/compress';
import { cors } from 'hono/cors';
import { accountDeletionCalls } from './calls/account-deletion.ts';
import { activityCalls } from './calls/activity.ts';
import { appDataCalls } from './calls/app-data.ts';
import { calendarFeedCalls } from './calls/calendar-feed.ts';
import { checklistCalls } from './calls/checklists.ts';
import { commentCalls } from './calls/comments.ts';
import { conversationCalls } from './calls/conversations.ts';
import { fileCalls } from './calls/files.ts';
import { friendCalls } from './calls/friends.ts';
import { invitationCalls } from './calls/invitations.ts';
import { itemCalls } from './calls/items.ts';
import { legalCalls } from './calls/legal.ts';
import { meCalls } from './calls/me.ts';
import { noteCalls } from './calls/notes.ts';
import { notificationCalls } from './calls/notifications.ts';
import { occurrenceCalls } from './calls/occurrences.ts';
import { orderCalls } from './calls/orders.ts';
import { overviewCalls } from './calls/overviews.ts';
import { peopleCalls } from './calls/people.ts';
import { profileCalls } from './calls/profile.ts';
import { progressCalls } from './calls/progress.ts';
import { projectLockCalls } from './calls/project-lock.ts';
import { projectReviewCalls } from './calls/project-review.ts';
import { projectCalls } from './calls/projects.ts';
import { registrationCalls } from './calls/registration.ts';
import { reminderCalls } from './calls/reminders.ts';
import { resourceCalls } from './calls/resources.ts';
import { sessionCalls } from './calls/sessions.ts';
import { shareLinkCalls } from './calls/share-links.ts';
import { shareCalls } from './calls/shares.ts';
import { supportCalls } from './calls/support.ts';
import { taskReviewCalls } from './calls/task-review.ts';
import { taskCalls } from './calls/tasks.ts';
import { teamShareCalls } from './calls/team-shares.ts';
import { teamCalls } from './calls/teams.ts';
import { ownershipCalls } from './calls/workspace-ownership.ts';
import { workspaceCalls } from './calls/workspaces.ts';
import { Api, refusalAnswer } from './calls.ts';
import { addControls, Dropped } from './controls.ts';
import { createIds, createStamp, type Env, secondsIn } from './env.ts';
import { migrate } from './migrations.ts';
import { accountPages } from './pages/account-pages.ts';
import { calendarPage } from './pages/calendar-page.ts';
import { sharePages } from './pages/share-pages.ts';
import { webApp } from './pages/web-app.ts';
import { checkPassword, hashPassword } from './passwords.ts';
import { gone, signedOut, tooLarge } from './refusals.ts';
import { clearLeftAccounts } from './rules/people/left-accounts.ts';
import { openData } from './store/data.ts';
import type { Mail } from './store/types.ts';
import { isSignedIn } from './tokens.ts';

/** In bytes, for the calls that take a file. */
const maxBody = 20 * 1024 * 1024;
/** For all other changes. The largest is a note with a long drawing. */
const maxChange = 10 * 1024 * 1024;
/** For requests without a sign-in. */
const maxStrangersBody = 100 * 1024;

const takesFile = /^\/api\/(files|support\/tickets\/[^/]+\/attachments)$/;

export interface ServerOptions {
  /** The folder that holds the data; without one it lives in memory only. */
  dataDir?: string;
  /** Enables the test controls, and `signInWithProvider` with an e-mail address in place of a token. */
  test?: boolean;
  publicUrl?: string;
  clock?: () => number;
  /** Gives 24 hex digits. Ids, keys and codes all come from it. */
  randomId?: () => string;
  hashPassword?: (password: string) => string;
  checkPassword?: (password: string, hash: string) => boolean;
  sleep?: (milliseconds: number) => Promise<void>;
  /** The built browser app. */
  staticDir?: string;
  /** Takes the mails that would have been sent. */
  deliver?: (mail: Mail) => void;
}

const families = [
  sessionCalls,
  registrationCalls,
  legalCalls,
  meCalls,
  profileCalls,
  accountDeletionCalls,
  supportCalls,
  workspaceCalls,
  teamCalls,
  ownershipCalls,
  invitationCalls,
  friendCalls,
  appDataCalls,
  projectCalls,
  taskCalls,
  noteCalls,
  checklistCalls,
  taskReviewCalls,
  projectReviewCalls,
  progressCalls,
  resourceCalls,
  shareCalls,
  teamShareCalls,
  shareLinkCalls,
  calendarFeedCalls,
  orderCalls,
  overviewCalls,
  projectLockCalls,
  commentCalls,
  conversationCalls,
  itemCalls,
  activityCalls,
  notificationCalls,
  reminderCalls,
  occurrenceCalls,
  fileCalls,
  peopleCalls,
];

export function createApp(options: ServerOptions = {}) {
  const env = createEnv(options);
  const app = new Hono();
  app.use(
    '/api/*',
    cors({
      origin: '*',
      allowHeaders: ['Authorization', 'Content-Type', 'Idempotency-Key', 'If-None-Match'],
      exposeHeaders: ['ETag', 'Retry-After'],
    }),
  );

  const upTo = (maxSize: number, refusal = tooLarge) =>
    bodyLimit({
      maxSize,
      onError: async (c) => {
        // Who is still sending would take an early answer for a lost connection.
        if (!c.req.raw.body?.locked) await c.req.raw.body?.pipeTo(new WritableStream());
        return refusalAnswer(c, refusal());
      },
    });
  const [forFiles, forChanges, forStrangers] = [upTo(maxBody), upTo(maxChange), upTo(maxStrangersBody)];
  // An app whose sign-in has just ended must hear that, not that its photo is too large.
  const forSignedOut = upTo(maxStrangersBody, signedOut);
  app.use('/api/*', (c, next) => {
    const header = c.req.header('Authorization');
    if (!isSignedIn(env, header)) return (header ? forSignedOut : forStrangers)(c, next);
    return (takesFile.test(c.req.path) ? forFiles : forChanges)(c, next);
  });
  app.use('/reset-password/*', forStrangers);
  // The app downloads all of a person's content at each start.
  app.use('/api/*', compress());
  app.use((_, next) => {
    clearLeftAccounts(env);
    return next();
  });
  if (env.isTest) addControls(app, env);
  const api = new Api(app, env);
  for (const register of families) register(api);

  accountPages(app, env);
  sharePages(app, env);
  calendarPage(app, env);
  if (options.staticDir && existsSync(options.staticDir)) webApp(app, env, options.staticDir);

  app.notFound((c) => refusalAnswer(c, gone('page')));
  app.onError((error, c) => {
    if (error instanceof Dropped) throw error;
    // A phone that loses its connection in the middle of a request is no failure of the server.
    if ((error as NodeJS.ErrnoException).code !== 'ECONNRESET') console.error(error);
    return c.json({ message: 'Something went wrong on the server.', code: 'SERVER_ERROR' }, 500);
  });
  return Object.assign(app, { env, close: () => env.data.store.close() });
}

function createEnv(options: ServerOptions): Env {
  if (options.dataDir) mkdirSync(options.dataDir, { recursive: true, mode: 0o700 });
  const clock = options.clock ?? Date.now;
  const now = () => clock() + env.clockShift;
  const randomHex = options.randomId ?? (() => randomBytes(12).toString('hex'));
  const env: Env = {
    data: openData(options.dataDir ? join(options.dataDir, 'tenvolis.sqlite') : ':memory:'),
    isTest: options.test ?? false,
    publicUrl: options.publicUrl ?? 'http://localhost:4000',
    now,
    stamp: createStamp(now),
    id: createIds(now, randomHex),
    randomHex,
    hashPassword: options.hashPassword ?? hashPassword,
    checkPassword: options.checkPassword ?? checkPassword,
    sleep: options.sleep ?? ((milliseconds) => setTimeout(milliseconds)),
    clockShift: 0,
    accessTokenSeconds: secondsIn.hour,
    refusesRefresh: false,
    deliver: options.deliver ?? (() => {}),
  };
  migrate(env);
  return env;
}
