import { noticeText } from './calls/comments.ts';
import type { Env } from './env.ts';
import { cleanEmail } from './rules/people/accounts.ts';
import { isGone, takeOut } from './rules/people/left-accounts.ts';
import { threadKey } from './rules/threads.ts';
import type { Comment } from './store/types.ts';
import { firstSettings } from './tokens.ts';

/** Each changes what earlier versions have stored, and runs once. New ones go to the end. */
const migrations = [mendAddresses, nameMessages, takeOutLeftAccounts];

export function migrate(env: Env) {
  const { store, settings } = env.data;
  const stored = settings.get('settings') ?? firstSettings(env);
  if (stored.migrations === migrations.length) return;
  store.change(() => {
    for (const run of migrations.slice(stored.migrations)) run(env);
    settings.put({ ...stored, migrations: migrations.length });
  });
}

/** A typed İ was stored as an i with a second dot, which nobody can type. */
function mendAddresses({ data }: Env) {
  for (const user of data.users.all()) {
    const email = cleanEmail(user.email);
    if (email !== user.email && data.users.by('email', email).length === 0)
      data.users.put({ ...user, email, emailVerified: false });
  }
  for (const row of data.invitations.all()) {
    const email = cleanEmail(row.email);
    if (email !== row.email) data.invitations.put({ ...row, email });
  }
  // The link to such a new address would bring the second dot back.
  for (const row of data.tickets.all())
    if (row.purpose === 'email' && cleanEmail(row.email) !== row.email) data.tickets.delete(row.id);
}

/**
 * Notifications didn't name their message, and so stayed when it was deleted. It was the latest in its thread. If
 * that one says something else, it was edited, or the message is gone: then none is named.
 */
function nameMessages({ data }: Env) {
  const earliestFirst = (a: { createdAt: string }, b: { createdAt: string }) =>
    a.createdAt < b.createdAt ? -1 : 1;
  const comments = [...data.comments.all()].sort(earliestFirst).values();
  const latest = new Map<string, Comment>();
  let next = comments.next().value;
  for (const notice of [...data.notifications.all()].sort(earliestFirst)) {
    for (; next && next.createdAt <= notice.createdAt; next = comments.next().value)
      latest.set(threadKey(next), next);
    const comment = latest.get(`${notice.resourceType}:${notice.resourceId}`);
    const author = data.users.get(comment?.authorId);
    if (!comment || !author || author.id === notice.userId || notice.data.commentId) continue;
    if (notice.body === noticeText(author, comment))
      data.notifications.put({ ...notice, data: { ...notice.data, commentId: comment.id } });
  }
}

/** Deleted accounts were still assigned to work. */
function takeOutLeftAccounts(env: Env) {
  for (const user of env.data.users.by('leaving', 'yes')) if (isGone(env, user)) takeOut(env, user);
}
