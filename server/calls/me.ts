import type { Api } from '../calls.ts';
import { unreadable } from '../refusals.ts';
import { find } from '../rules/records.ts';
import { see } from '../rules/sightings.ts';

const locales = ['en', 'tr', 'pl'] as const;
const lists = ['allNotes', 'projects', 'notes', 'checklists'] as const;
const effects = ['none', 'border', 'shadow', 'accent_left', 'accent_top'] as const;

/** In characters, for a card's place in a list and for a colour. */
const longestKey = 200;
const mostColors = 10;

export function meCalls(api: Api) {
  api.get('/api/me/preferences', ({ user }) => ({ locale: user.locale }));

  api.patch('/api/me/preferences', ({ env, user, body }) => {
    const locale = body.choice('locale', locales) ?? user.locale;
    env.data.users.put({ ...user, locale });
    return { locale };
  });

  api.get('/api/me/workspace-card-appearances', ({ user }) => ({
    data: user.cardAppearances.filter((row) => row.effect !== 'none'),
  }));

  api.put('/api/me/workspace-card-appearances', ({ env, user, body }) => {
    const workspaceId = body.reference('workspaceId');
    const effect = body.choice('effect', effects);
    if (!workspaceId || !effect) throw unreadable('Please choose a workspace and an effect.');
    const colors = body.list('colors') ?? [];
    const isColor = (color: unknown) => typeof color === 'string' && color.length <= longestKey;
    if (colors.length > mostColors || !colors.every(isColor)) throw unreadable('Please choose a colour.');
    const colorCount = body.number('colorCount') ?? undefined;
    const appearance =
      effect === 'none' ? { workspaceId, effect, colors } : { workspaceId, effect, colorCount, colors };
    const others = user.cardAppearances.filter((row) => row.workspaceId !== workspaceId);
    env.data.users.put({ ...user, cardAppearances: [...others, appearance] });
    return appearance;
  });

  api.put('/api/me/list-order', ({ env, user, body }) => {
    const listKey = body.choice('listKey', lists);
    if (!listKey) throw unreadable('The order could not be read.');
    const items = (body.list('items') ?? []).map((entry) => {
      const { key, position } = (entry ?? {}) as Record<string, unknown>;
      if (typeof key !== 'string' || key.length > longestKey || !Number.isFinite(position))
        throw unreadable('The order could not be read.');
      return { key, position: position as number };
    });
    env.data.users.put({ ...user, listOrders: { ...user.listOrders, [listKey]: items } });
    return { ok: true };
  });

  api.post('/api/me/resource-views', (call) => {
    const kind = call.body.choice('resourceType', ['note', 'checklist']);
    if (!kind) throw unreadable('Please say what was looked at.');
    return see(call, find(call, kind, call.body.reference('resourceId')));
  });
}
