import type { Call } from '../calls.ts';
import { sightingId } from '../records/common.ts';
import type { LastSeen, LinkedContent } from '../store/types.ts';

const entities: Record<string, string> = { nbsp: ' ', amp: '&', lt: '<', gt: '>', quot: '"', '#39': "'" };

/** The text of a note, a line for each of its blocks. */
function linesOf(html: string): string[] {
  const text = html
    .replace(/<br\s*\/?>|<\/(p|li|h[1-6]|div|blockquote|pre|tr)>/gi, '\n')
    .replace(/<[^<>]*>/g, '')
    .replace(/&(nbsp|amp|lt|gt|quot|#39);/g, (_, name: string) => entities[name] ?? '');
  return text
    .split('\n')
    .map((line) => line.replace(/\s+/g, ' ').trim())
    .filter(Boolean);
}

function snapshot(record: LinkedContent): Pick<LastSeen, 'lines' | 'items'> {
  if (record.kind === 'note') return { lines: linesOf(record.richContent), items: {} };
  return { lines: [], items: Object.fromEntries(record.items.map((item) => [item.id, item.text])) };
}

/** Stores that the caller has seen the record as it is now, and returns what is new to them. */
export function see({ env, user }: Call, record: LinkedContent) {
  const id = sightingId(user.id, record.id);
  const before = env.data.sightings.get(id);
  const now = snapshot(record);
  env.data.sightings.put({ id, at: env.stamp(), ...now });
  if (!before) return { changedLines: [], changedItemIds: [] };
  const known = new Set(before.lines);
  return {
    changedLines: now.lines.filter((line) => !known.has(line)),
    changedItemIds: Object.keys(now.items).filter((itemId) => now.items[itemId] !== before.items[itemId]),
  };
}

/** Keeps the caller's own change from being new to them. Without an earlier look, nothing is new anyway. */
export function seeOwnChange(call: Call, record: LinkedContent) {
  if (call.env.data.sightings.get(sightingId(call.user.id, record.id))) see(call, record);
}
