import { paragraphsOf, sectionsOf } from '../payload/sections';
import type { SharePayload, ShareSection } from '../payload/types';

export type RowKind = 'task' | 'heading' | 'check' | 'bullet' | 'body' | 'empty';
export type Row = { kind: RowKind; text: string; done: boolean; indent: number };

function rowsOf({ check, title, items = [], body, indent = 0 }: ShareSection): Row[] {
  const row = (kind: RowKind, text: string, done = false): Row => ({ kind, text, done, indent });
  return [
    ...(check ? [row('task', check.text, check.done)] : []),
    ...(title ? [row('heading', title)] : []),
    ...items.map((item) => row(item.plain ? 'bullet' : 'check', item.text, item.done)),
    ...paragraphsOf(body).map(({ text, heading }) => row(heading ? 'heading' : 'body', text)),
  ];
}

/** The content line by line. */
export function flowRows(payload: SharePayload): Row[] {
  const rows = sectionsOf(payload).flatMap(rowsOf);
  if (rows.length > 0 || !payload.emptyLabel) return rows;
  return [{ kind: 'empty', text: payload.emptyLabel, done: false, indent: 0 }];
}
