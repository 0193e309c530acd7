import { isChanging } from '../http';
import { openLedger, refusedVersion, serverIdOf } from '../offline';
import type { Id, Note } from '../records';
import { currentSession } from '../session';

const ledger = async () => openLedger(await currentSession().userId());

/**
 * A note as its editors show it: with the title, text, drawing and photos that the server refused, until the user
 * has chosen between the versions. Lists and stored copies keep the server's version.
 */
export async function withRefusedVersion<T extends Pick<Note, '_id'>>(note: T): Promise<T> {
  const version = refusedVersion(await ledger(), note._id);
  return version ? { ...note, ...version } : note;
}

/** Whether the server may lack a record's last changes: some are in flight, pending or refused. */
export async function isUnsettled(recordId: Id): Promise<boolean> {
  const { operations } = await ledger();
  const id = serverIdOf(recordId);
  return isChanging(recordId) || operations.some(({ resource_id }) => resource_id === id);
}
