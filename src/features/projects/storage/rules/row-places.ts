import type { ResourceItem } from '@/data/resource-item';

const CARD_HEIGHT = 180;
const TASK_CARD_HEIGHT = 174;
const GAP = 12;

type Row = { offset: number; length: number };

/** The position of each row of two cards, to scroll to rows that were never rendered. */
export function rowPlaces(items: readonly Pick<ResourceItem, 'resourceType'>[]): Row[] {
  const rows: Row[] = [];
  let offset = 0;
  for (let index = 0; index < items.length; index += 2) {
    const isLow = items.slice(index, index + 2).every(({ resourceType }) => resourceType === 'task');
    const length = (isLow ? TASK_CARD_HEIGHT : CARD_HEIGHT) + GAP;
    rows.push({ offset, length });
    offset += length;
  }
  return rows;
}
