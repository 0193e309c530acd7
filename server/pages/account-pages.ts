import type { Hono } from 'hono';
import { html } from 'hono/html';
import { minPassword } from '../calls/registration.ts';
import type { Env } from '../env.ts';
import { toHttps } from '../https.ts';
import { endTickets, userByEmail, validTicket } from '../rules/people/accounts.ts';
import { confirmAddress } from '../rules/people/invitations.ts';
import { endSignIns } from '../tokens.ts';
import { legalTextsIn } from './legal/index.ts';
import { page } from './page.ts';

const expired = () => page('This link has ended', html`<p>Please ask for a new one in the app.</p>`);

/** The pages behind mailed links, and those that anyone may read. */
export function accountPages(app: Hono, env: Env) {
  const { data } = env;

  app.get('/verify-email/:secret', (c) => {
    const ticket = validTicket(env, 'verify', c.req.param('secret'));
    const user = data.users.get(ticket?.userId);
    if (!ticket || user?.email !== ticket.email) return c.html(expired(), 404);
    data.store.change(() => confirmAddress(env, user));
    return c.html(page('Thank you', html`<p>Your address is confirmed. You can go back to the app.</p>`));
  });

  app.get('/confirm-email/:secret', (c) => {
    const ticket = validTicket(env, 'email', c.req.param('secret'));
    const user = data.users.get(ticket?.userId);
    if (!ticket || !user || userByEmail(env, ticket.email)) return c.html(expired(), 404);
    data.store.change(() => {
      endTickets(env, user.id);
      const moved = { ...user, email: ticket.email, emailVerified: false, emailChangedAt: env.stamp() };
      confirmAddress(env, data.users.put(moved));
      endSignIns(env, user.id);
    });
    return c.html(page('Thank you', html`<p>Please sign in with your new address from now on.</p>`));
  });

  app.get('/reset-password/:secret', toHttps(env), (c) => {
    if (!validTicket(env, 'reset', c.req.param('secret'))) return c.html(expired(), 404);
    return c.html(page('Set a new password', passwordForm('')));
  });

  app.post('/reset-password/:secret', async (c) => {
    const { password } = await c.req.parseBody().catch((): Record<string, unknown> => ({}));
    const ticket = validTicket(env, 'reset', c.req.param('secret'));
    const user = data.users.get(ticket?.userId);
    if (!ticket || !user) return c.html(expired(), 404);
    if (typeof password !== 'string' || password.length < minPassword) {
      return c.html(
        page('Set a new password', passwordForm(`It needs at least ${minPassword} characters.`)),
        422,
      );
    }
    data.store.change(() => {
      endTickets(env, user.id);
      // Somebody else may have registered the address: their calendar link must not show its owner's tasks.
      if (!user.emailVerified) data.calendarFeeds.delete(user.id);
      // Whoever could read the mail owns the address.
      confirmAddress(env, data.users.put({ ...user, passwordHash: env.hashPassword(password) }));
      endSignIns(env, user.id);
    });
    return c.html(page('Done', html`<p>You can now sign in with the new password.</p>`));
  });

  for (const name of ['privacy', 'terms'] as const) {
    const { title, intro, sections } = legalTextsIn()[name];
    const body = sections.map(
      (section) => html`<h2>${section.heading}</h2>
        ${section.body.map((part) =>
          typeof part === 'string'
            ? html`<p>${part}</p>`
            : html`<ul>${part.list.map((line) => html`<li>${line}</li>`)}</ul>`,
        )}`,
    );
    app.get(`/${name}`, (c) => c.html(page(title, html`<p>${intro}</p>${body}`)));
  }

  app.get('/destek', (c) => c.html(page('Help and support', help)));
}

const help = html`<p>Can't sign in? Tap "Forgot password" on the sign-in page, and a mail brings the link to a new one.
This server sends no mails: what it would send lies in <code>DATA_DIR/mails</code>.</p>
<p>For anything else, write to us from the app: Profile, "Support and feedback".</p>`;

const passwordForm = (problem: string) => html`<form method="post">
  <p>${problem}</p>
  <p><input type="password" name="password" autocomplete="new-password" aria-label="New password" autofocus></p>
  <p><button>Save</button></p>
</form>`;
