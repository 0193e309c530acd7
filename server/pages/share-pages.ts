import type { Hono } from 'hono';
import { html } from 'hono/html';
import { ownEntry } from '../../src/data/own-entry.ts';
import { locationPath, projectPath, taskPath } from '../../src/features/notifications/routing/paths.ts';
import { escapeHtml } from '../../src/features/sharing/export/page/escape.ts';
import { contentMarkup } from '../../src/features/sharing/export/page/markup.ts';
import { CONTENT_POLICY, CONTENT_STYLE } from '../../src/features/sharing/export/page/style.ts';
import { shareContent } from '../../src/features/sharing/export/payload/content.ts';
import texts from '../../src/i18n/dictionaries/en/exportShare.json' with { type: 'json' };
import type { Env } from '../env.ts';
import { page } from './page.ts';
import { sharedContent } from './shared-content.ts';

const screenStyle = `
html { background: #F3F7F7; }
main { max-width: 44rem; margin: 1rem auto; padding: 2rem 1.5rem; background: white; border-radius: 1rem; }
footer { text-align: center; color: #748487; font-size: 9pt; margin: 1.5rem; }
@media screen { .note-html table { display: block; overflow-x: auto; } .note-html tr > * { overflow-wrap: break-word; } }`;

/** The pages that links in exports open: a record's public page, and one that leads on to the app. */
export function sharePages(app: Hono, env: Env) {
  app.get('/s/:token', (c) => {
    const [link] = env.data.shareLinks.by('token', c.req.param('token'));
    const source = link && sharedContent(env.data, link);
    // The page shares its origin with the browser app: no script of a note may ever run in it.
    c.header(
      'Content-Security-Policy',
      `${CONTENT_POLICY}; sandbox allow-popups allow-popups-to-escape-sandbox`,
    );
    c.header('Referrer-Policy', 'no-referrer');
    if (!source) return c.html(page('Nothing here', html`<p>This link has been removed.</p>`), 404);
    env.data.store.change(() => env.data.shareLinks.put({ ...link, viewCount: link.viewCount + 1 }));
    const payload = shareContent(link.kind, source, '', { t: translate, locale: 'en' });
    return c.html(
      publicPage(payload.title, contentMarkup({ ...payload, rawHtml: source.note?.richContent })),
    );
  });

  app.get('/dashboard/:kind/:id', (c) => {
    const { kind, id } = c.req.param();
    const task = c.req.query('task');
    const path = task ? taskPath(task) : ownEntry(placeOf, kind)?.(id);
    const orHere = path && html`, or <a href="${path}">open it in this browser</a>`;
    return c.html(
      page(
        'This is in the app',
        html`<p>Please open TenvoLis on your phone and sign in to see this${orHere}.</p>`,
      ),
    );
  });
}

/** The path in the browser app for each kind in a `/dashboard/` address. */
const placeOf: Record<string, (id: string) => string> = {
  'project-notes': projectPath,
  notes: (id) => locationPath('note', id),
  checklists: (id) => locationPath('checklist', id),
};

const publicPage = (title: string, content: string) => `<!doctype html>
<html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<meta name="robots" content="noindex"><title>${escapeHtml(title)} · TenvoLis</title>
<style>${CONTENT_STYLE}${screenStyle}</style></head>
<body><main>${content}</main><footer>TenvoLis</footer></body></html>`;

/** The English text of a key. All keys here begin with the dictionary's name, `exportShare`. */
function translate(key: string, values: Record<string, unknown> = {}): string {
  let found: unknown = texts;
  for (const name of key.split('.').slice(1)) found = (found as Record<string, unknown> | undefined)?.[name];
  if (typeof found !== 'string') return String(values.defaultValue ?? '');
  return found.replace(/\{\{(\w+)\}\}/g, (_, name) => String(values[name] ?? ''));
}
