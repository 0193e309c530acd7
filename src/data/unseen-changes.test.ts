import { beforeEach, expect, test, vi } from 'vitest';
import { markResourceSeen, normalizeLine } from './unseen-changes';

const { cache, send } = vi.hoisted(() => ({
  cache: { found: null as object | null, patches: [] as unknown[] },
  send: vi.fn(),
}));
vi.mock('./api', () => ({ api: { markResourceSeen: send } }));
vi.mock('./app-data', () => ({
  findCachedEntity: () => cache.found,
  upsertCachedEntity: (type: string, patch: object) => {
    cache.found = { ...cache.found, ...patch };
    cache.patches.push([type, patch]);
  },
}));

const ID = '0123456789abcdef01234567';
const NOTHING = { changedLines: [], changedItemIds: [] };

beforeEach(() => {
  Object.assign(cache, { found: null, patches: [] });
  send.mockReset();
});

test('The mark goes at once, and the answer tells what changed', async () => {
  cache.found = { _id: ID, title: 'Bread', hasUnseenChanges: true };
  send.mockResolvedValue({ changedLines: 'none', changedItemIds: [7] });
  expect(await markResourceSeen('checklist', ID)).toEqual({ changedLines: [], changedItemIds: ['7'] });
  expect(cache.patches).toEqual([['checklist', { _id: ID, hasUnseenChanges: false }]]);
});

test('A copy that was read before the server knew of the look doesn’t bring the mark back', async () => {
  const unseen = { _id: ID, hasUnseenChanges: true };
  cache.found = unseen;
  send.mockImplementation(async () => {
    cache.found = unseen;
  });
  await markResourceSeen('note', ID);
  expect(cache.found).toEqual({ _id: ID, hasUnseenChanges: false });
});

test('A failure goes unnoticed', async () => {
  cache.found = { _id: ID };
  send.mockRejectedValue(new TypeError('Network request failed'));
  expect(await markResourceSeen('note', ID.toUpperCase())).toEqual(NOTHING);
  expect(cache.patches).toEqual([]);
});

test.each(['', undefined, 'local:note:1', ID.slice(1), `${ID}0`])(
  'The server isn’t told of "%s"',
  async (id) => {
    expect(await markResourceSeen('note', id)).toEqual(NOTHING);
    expect(send).not.toHaveBeenCalled();
  },
);

test('Lines are compared without their spacing', () => {
  expect(normalizeLine(' \tfresh\n  bread ')).toBe('fresh bread');
  expect(normalizeLine(undefined)).toBe('');
});
