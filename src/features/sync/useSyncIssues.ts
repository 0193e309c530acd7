import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { getAppDataCopies, getAppDataSnapshot, refreshAppData } from '@/data/app-data';
import { userIdOf } from '@/data/identity';
import { listOperations, type OfflineOperation, recordOf } from '@/data/offline';
import type { Id } from '@/data/records';
import { getUser } from '@/data/session';
import {
  type ConflictResolution,
  listOpenConflicts,
  resolveConflict,
  retryFailedSync,
  runSyncEngine,
  type SyncConflict,
} from '@/data/sync';
import { subscribeSyncStatus } from '@/data/sync/sync-status';
import { projectOfConflict } from './conflict-project';

type Issues = {
  userId: string;
  operations: OfflineOperation[];
  conflicts: SyncConflict[];
  /** The project of each conflict's record, by conflict id: "" for none, null if it isn't known. */
  projects: ReadonlyMap<string, Id | null>;
};

/** Leaves out what others have written in a record that the user no longer has: it may have been withdrawn since. */
function asReadable(conflict: SyncConflict): SyncConflict {
  const { resource_type, resource_id } = conflict;
  const isPresent = getAppDataCopies().some((copy) => recordOf(copy, resource_type, resource_id));
  return isPresent ? conflict : { ...conflict, serverData: null };
}

async function readIssues(): Promise<Issues> {
  const userId = userIdOf(await getUser());
  const [operations, conflicts] = await Promise.all([listOperations(userId), listOpenConflicts(userId)]);
  const data = getAppDataSnapshot();
  const projects = new Map(
    conflicts.map((conflict) => [conflict.conflict_id, projectOfConflict(conflict, data)]),
  );
  return { userId, operations, conflicts: conflicts.map(asReadable), projects };
}

const NONE: Issues = { userId: '', operations: [], conflicts: [], projects: new Map() };

export function useSyncIssues() {
  const [issues, setIssues] = useState<Issues | null>(null);
  const [busy, setBusy] = useState(false);

  // If the conflicts can't be read, an empty screen is better than an endless wait.
  const load = useCallback(async () => {
    const read = await readIssues().catch(() => null);
    setIssues((shown) => read ?? shown ?? NONE);
  }, []);

  // Reads at once, and whenever the queue has gone on: what is refused meanwhile is told nowhere else.
  useFocusEffect(useCallback(() => subscribeSyncStatus(() => void load()), [load]));

  /** Reads the issues again in any case: also a choice that failed may have changed them. */
  async function whileBusy(work: () => Promise<unknown>) {
    setBusy(true);
    try {
      await work();
    } finally {
      await load();
      setBusy(false);
    }
  }

  return {
    issues,
    busy,
    /** Rejects with the reason if the choice can't be carried out. */
    resolve: (conflict: SyncConflict, resolution: ConflictResolution) =>
      whileBusy(async () => {
        await resolveConflict(issues?.userId ?? '', conflict.conflict_id, resolution);
        // The choice is carried out. A failure of what follows must not look like one of the choice.
        await runSyncEngine()
          .then(() => refreshAppData({ force: true }))
          .catch(() => undefined);
      }),
    retry: () => whileBusy(retryFailedSync).catch(() => undefined),
  };
}
