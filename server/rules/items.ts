import { Body } from '../body.ts';
import type { Call } from '../calls.ts';
import { completionKey } from '../records/completions.ts';
import { againstRule, unreadable } from '../refusals.ts';
import type { Checklist, Item } from '../store/types.ts';
import { newItem } from './defaults.ts';
import { readImages } from './pictures.ts';
import { fieldsReader, text } from './read-fields.ts';

/** Without stored files: the app adds all files of an item to its pictures. */
const maxImages = 5;
const maxItems = 5000;

const isStoredFile = (image: unknown) => typeof image === 'string' && image.startsWith('/api/files/');

function readItemImages(fields: Body) {
  const images = readImages(fields);
  const others = images?.filter((image) => !isStoredFile(image)) ?? [];
  if (others.length > maxImages) throw againstRule(`An item can hold ${maxImages} pictures.`);
  return images;
}

/** All else of an item has calls of its own. */
type Apart =
  'createdBy' | 'completions' | 'review' | 'isArchived' | 'assignees' | 'priority' | 'startDate' | 'dueDate';
const readItem = fieldsReader<Item, Apart>({
  text,
  color: (fields) => fields.text('color') || null,
  images: readItemImages,
});

/**
 * Applies the whole list as the screen has it. Known items keep their ticks, which have a call of their own.
 * Items missing from the list are deleted, except archived ones, which the screen never shows.
 */
export function mergeItems(
  call: Call,
  checklist: Pick<Checklist, 'items' | 'completionMode'>,
  sent: unknown[],
): Item[] {
  if (sent.length > maxItems) throw againstRule(`A list can hold ${maxItems} items.`);
  const known = new Map(checklist.items.map((item) => [item.id, item]));
  const items = sent.map((entry) => {
    if (!entry || typeof entry !== 'object' || Array.isArray(entry))
      throw unreadable('An item of the list could not be read.');
    const fields = new Body(entry as Record<string, unknown>);
    const item = known.get(fields.reference('_id') ?? '');
    if (!item) return makeItem(call, checklist, fields);
    known.delete(item.id);
    return { ...item, ...readItem(fields.changing(item)) };
  });
  return [...items, ...[...known.values()].filter((item) => item.isArchived)];
}

function makeItem(call: Call, checklist: Pick<Checklist, 'completionMode'>, fields: Body): Item {
  const { env, user } = call;
  const key = completionKey(checklist, user.id);
  const done = { done: true, at: env.stamp(), by: user.id, revision: 0 };
  return {
    ...newItem,
    id: env.id(),
    createdBy: user.id,
    ...readItem(fields),
    completions: fields.flag('done') ? { [key]: done } : {},
  };
}
