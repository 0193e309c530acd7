import { beforeEach, describe, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { startTestServer } from '../../../server/testing';
import { normalizeWorkspaceCardAppearance } from './appearance';

const [VIOLET, TEAL, PINK] = ['#7C5CFC', '#38C9D4', '#F08AB5'] as const;

describe('What counts as an appearance', () => {
  const border = (colors: unknown, colorCount?: unknown) => ({ effect: 'border', colors, colorCount });

  test.each([
    ['lower case', border(['#7c5cfc']), [VIOLET]],
    ['more colours than the count', border([VIOLET, TEAL, PINK], '2'), [VIOLET, TEAL]],
    ['a count out of range', border([VIOLET, TEAL, PINK], 5), [VIOLET, TEAL, PINK]],
    ['two equal of three', border([VIOLET, VIOLET, TEAL]), [VIOLET, VIOLET, TEAL]],
    ['fewer colours than the count', border([VIOLET, TEAL], 3), null],
    ['two equal', border([VIOLET, VIOLET]), null],
    ['a short code', border(['#FFF']), null],
    ['a letter beyond F', border(['#7C5CFG']), null],
    ['no colours at all', border(undefined), null],
  ])('%s', (_, value, colors) => {
    const clean = colors && { effect: 'border', colorCount: colors.length, colors };
    expect(normalizeWorkspaceCardAppearance(value)).toEqual(clean);
  });

  test('an unknown effect is none', () => {
    const value = { effect: 'BORDER', colors: [VIOLET] };
    expect(normalizeWorkspaceCardAppearance(value)).toEqual({ effect: 'none', colors: [] });
    expect(normalizeWorkspaceCardAppearance(value, { allowNone: false })).toBeNull();
  });
});

const shadow = (...colors: string[]) => ({ effect: 'shadow' as const, colorCount: colors.length, colors });

let server: Awaited<ReturnType<typeof startTestServer>>;
let studio: string;

/** Lets a test delay, refuse or lose saves in flight. */
let onSave: (body: { colors: string[] }) => Promise<unknown>;
const refuse = (status: number) => async () => Response.json({ message: 'Hayır' }, { status });
const lose = () => Promise.reject(new TypeError('Network request failed'));

beforeEach(async () => {
  device.erase();
  server = await startTestServer({
    people: [{ email: 'ada@example.org' }, { email: 'bo@example.org' }],
    workspaces: [{ name: 'Studio', members: { 'ada@example.org': 'owner', 'bo@example.org': 'member' } }],
  });
  onSave = async () => null;
  device.fetch = async (url, init) => {
    const stopped = init.method === 'PUT' && (await onSave(JSON.parse(String(init.body))));
    return stopped instanceof Response ? stopped : server.app.request(url.slice(API_URL.length), init);
  };
});

async function launch(email?: string) {
  device.restart();
  vi.resetModules();
  const app = { ...(await import('./index')), ...(await import('../session')) };
  if (email) {
    const { session, get } = await server.signIn(email);
    await app.saveAuth(session.token, session.user, session.refreshToken);
    const { body } = await get('/api/workspaces');
    studio = body.data.find(({ type }: { type: string }) => type === 'company')._id;
  }
  await app.loadWorkspaceCardAppearances();
  const shown = () => app.getCardAppearances().items.get(studio)?.colors ?? null;
  const waiting = () => app.getCardAppearances().pending.has(studio);
  return { ...app, shown, waiting };
}

test('A choice is on show at once, is kept by the server, and is gone once removed', async () => {
  const app = await launch('ada@example.org');
  const saving = app.setWorkspaceCardAppearance(studio, shadow(VIOLET, TEAL));
  await vi.waitFor(() => expect(app.shown()).toEqual([VIOLET, TEAL]));
  await saving;
  expect(app.waiting()).toBe(false);

  device.keyValues.clear();
  const next = await launch();
  expect(next.shown()).toEqual([VIOLET, TEAL]);
  await next.setWorkspaceCardAppearance({ _id: studio }, { effect: 'none' });
  expect([next.shown(), next.waiting()]).toEqual([null, false]);

  const other = await launch('bo@example.org');
  expect(other.shown()).toBeNull();
});

test('Without an answer the choice stays, and the next start sends it', async () => {
  const app = await launch('ada@example.org');
  onSave = lose;
  await expect(app.setWorkspaceCardAppearance(studio, shadow(PINK))).rejects.toMatchObject({
    savedLocally: true,
  });
  expect([app.shown(), app.waiting()]).toEqual([[PINK], true]);

  onSave = async () => null;
  const next = await launch();
  expect([next.shown(), next.waiting()]).toEqual([[PINK], false]);
});

test('A refusal brings back what was there before, be it unsent', async () => {
  const app = await launch('ada@example.org');
  onSave = lose;
  await app.setWorkspaceCardAppearance(studio, shadow(PINK)).catch(() => {});
  onSave = refuse(403);
  await expect(app.setWorkspaceCardAppearance(studio, shadow(TEAL))).rejects.toMatchObject({
    savedLocally: false,
    forbidden: true,
  });
  expect([app.shown(), app.waiting()]).toEqual([[PINK], true]);

  onSave = refuse(404);
  const next = await launch();
  expect([next.shown(), next.waiting()]).toEqual([null, false]);
});

test('A newer choice stays on show while an older one is answered, and is sent after it', async () => {
  const app = await launch('ada@example.org');
  const sent: string[] = [];
  let answerFirst = () => {};
  onSave = ({ colors }) => {
    sent.push(...colors);
    return colors[0] === VIOLET ? new Promise<void>((resolve) => (answerFirst = resolve)) : Promise.resolve();
  };
  const first = app.setWorkspaceCardAppearance(studio, shadow(VIOLET));
  await vi.waitFor(() => expect(sent).toEqual([VIOLET]));
  const second = app.setWorkspaceCardAppearance(studio, shadow(TEAL));
  await vi.waitFor(() => expect(app.shown()).toEqual([TEAL]));
  expect(sent).toEqual([VIOLET]);

  answerFirst();
  await first;
  expect([app.shown(), app.waiting()]).toEqual([[TEAL], true]);
  await second;
  expect([app.shown(), app.waiting()]).toEqual([[TEAL], false]);
});

test('Colours that can’t be drawn are refused before anything changes', async () => {
  const app = await launch('ada@example.org');
  await expect(app.setWorkspaceCardAppearance(studio, shadow(TEAL, TEAL))).rejects.toThrow('en az iki');
  await expect(app.setWorkspaceCardAppearance('', shadow(TEAL))).rejects.toThrow('en az iki');
  expect(app.getCardAppearances().items.size).toBe(0);
});
