import { api } from './api';
import { findCachedEntity, upsertCachedEntity } from './app-data';
import { reportWrite } from './offline';
import type { Checklist, Id, Note } from './records';

type SeenType = 'note' | 'checklist';

/** What others changed since the user last looked. */
export type ResourceSeenResult = { changedLines: string[]; changedItemIds: string[] };

const SERVER_ID = /^[0-9a-f]{24}$/i;

export const hasUnseenChanges = (resource: { hasUnseenChanges?: unknown } | null | undefined): boolean =>
  !!resource?.hasUnseenChanges;

/** The form in which a note's changed lines and the editor's lines are compared. */
export const normalizeLine = (text: string | null | undefined): string =>
  (text ?? '').replace(/\s+/g, ' ').trim();

function clearMark(type: SeenType, id: Id): void {
  const cached = findCachedEntity<Note | Checklist>(type, id);
  if (cached && hasUnseenChanges(cached)) {
    upsertCachedEntity(type, { _id: cached._id, hasUnseenChanges: false });
  }
}

/** Removes the mark of unseen changes and tells the server. Never fails: it isn't worth an error message. */
export async function markResourceSeen(type: SeenType, id: unknown): Promise<ResourceSeenResult> {
  const nothing: ResourceSeenResult = { changedLines: [], changedItemIds: [] };
  const resourceId = String(id ?? '');
  // Nobody else can have changed a record that the server doesn't have yet.
  if (!SERVER_ID.test(resourceId)) return nothing;
  try {
    clearMark(type, resourceId);
    const answer: Partial<ResourceSeenResult> | null = await api.markResourceSeen(type, resourceId);
    // The page that shows the record reads it at the same time, often before the server knows that it was seen.
    clearMark(type, resourceId);
    // Removes the mark from the answers of reads in flight, which may still have it.
    reportWrite({
      resourceType: type,
      resourceId,
      operationType: 'update',
      fields: { hasUnseenChanges: false },
    });
    return {
      changedLines: Array.isArray(answer?.changedLines) ? answer.changedLines : [],
      changedItemIds: Array.isArray(answer?.changedItemIds) ? answer.changedItemIds.map(String) : [],
    };
  } catch {
    return nothing;
  }
}
