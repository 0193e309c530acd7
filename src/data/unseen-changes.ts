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

/** Takes the mark off at once and tells the server. Never fails: the mark is no reason to disturb anyone. */
export async function markResourceSeen(type: SeenType, id: unknown): Promise<ResourceSeenResult> {
  const nothing: ResourceSeenResult = { changedLines: [], changedItemIds: [] };
  const resourceId = String(id ?? '');
  // A record that the server doesn't know yet has been seen by nobody else.
  if (!SERVER_ID.test(resourceId)) return nothing;
  try {
    clearMark(type, resourceId);
    const answer: Partial<ResourceSeenResult> | null = await api.markResourceSeen(type, resourceId);
    // A list that is being read may still carry the mark.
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
