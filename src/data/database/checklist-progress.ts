import { now } from '@/platform/clock';
import { serializeDatabaseRead, serializeDatabaseWrite } from './connection';

export type ChecklistProgressRow = {
  itemId: string;
  done: boolean;
  itemRevision?: number;
  completedByUserId?: string | null;
  completedByName?: string | null;
  completedAt?: string | null;
};

export async function readChecklistProgress(
  userId: string,
  checklistId: string,
  completionMode: string,
  revision: number,
): Promise<ChecklistProgressRow[] | null> {
  const rows = await serializeDatabaseRead((database) =>
    database.all(
      `SELECT * FROM checklist_progress
       WHERE user_id = ? AND checklist_id = ? AND completion_mode = ? AND revision = ?`,
      [userId, String(checklistId), completionMode, revision],
    ),
  );
  return (
    rows?.map((row) => ({
      itemId: row.item_id,
      done: row.done !== 0,
      itemRevision: row.item_revision,
      completedByUserId: row.completed_by_user_id,
      completedByName: row.completed_by_name,
      completedAt: row.completed_at,
    })) ?? null
  );
}

/** Replaces what is stored of this checklist for this mode and revision. */
export async function writeChecklistProgress(
  userId: string,
  workspaceId: string | null | undefined,
  checklistId: string,
  completionMode: string,
  revision: number,
  entries: ChecklistProgressRow[],
): Promise<void> {
  await serializeDatabaseWrite((database) =>
    database.exclusive(async (transaction) => {
      await transaction.run(
        `DELETE FROM checklist_progress
         WHERE user_id = ? AND checklist_id = ? AND completion_mode = ? AND revision = ?`,
        [userId, String(checklistId), completionMode, revision],
      );
      for (const entry of entries) {
        await transaction.run(
          `INSERT INTO checklist_progress (user_id, workspace_id, checklist_id, item_id, completion_mode,
             revision, done, completed_by_user_id, completed_by_name, completed_at, fetched_at, item_revision)
           VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)`,
          [
            userId,
            String(workspaceId ?? ''),
            String(checklistId),
            String(entry.itemId),
            completionMode,
            revision,
            entry.done ? 1 : 0,
            entry.completedByUserId ? String(entry.completedByUserId) : null,
            entry.completedByName ?? null,
            entry.completedAt ?? null,
            now(),
            Number(entry.itemRevision) || 0,
          ],
        );
      }
    }),
  );
}
