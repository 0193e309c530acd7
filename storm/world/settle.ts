import type { Decision } from '../judge/journal.ts';
import type { Phone } from './phone.ts';
import { during, stepOf } from './tags.ts';
import type { World } from './world.ts';

/**
 * The conflicts of a new record that can't be created in its project or task, which may be deleted, shut or have
 * a checklist already. If the person keeps the record, the app creates it elsewhere (`data/sync/resolve.ts`).
 */
const NO_ROOM = [
  'linked_resource_limit',
  'deleted_on_server',
  'dependency_conflict',
  'validation_conflict',
  'permission_revoked',
  'workspace_access_revoked',
];

/** Resolves one conflict of the phone's user, in one of the ways that the sync-issues screen offers. */
export async function settle(world: World, phone: Phone, step: number, choice: number): Promise<boolean> {
  const { records, journal, tell } = world;
  const { app, person } = phone;
  if (!person) return false;
  // Names the records that were made here since.
  phone.desk.takeStock(world.time.now);
  const { userId } = person;
  const open = (await app.listConflicts(userId)).filter(
    ({ resolution_status }) => resolution_status === 'unresolved',
  );
  const conflict = open[choice % Math.max(1, open.length)];
  if (!conflict) return false;
  const refused = (await app.listOperations(userId)).find(({ id }) => id === conflict.operation_id);
  if (!refused) {
    journal.report('conflict without a change', JSON.stringify(conflict));
    return false;
  }
  const choices = app.choicesFor(conflict);
  const { resolution } = choices[Math.floor(choice / 7) % choices.length]!;
  const record = records.nameOf(conflict.resource_id);
  const isCreation = refused.operation_type === 'create';
  tell?.(`step ${step} settles the conflict (${conflict.conflict_type}) of ${record} with "${resolution}"`);
  if (resolution === 'copy' && isCreation) records.copyMade(step, record);
  // Noted before the conflict is resolved: afterwards, the refused change may be sent again or be gone.
  const decision: Decision = {
    step,
    phone: phone.number,
    userId,
    record,
    resolution,
    base: conflict.baseData,
    server: conflict.serverData,
    shown: conflict.serverData,
    refused: {
      step: stepOf(refused.client_operation_id),
      isCreation,
      fields: conflict.localData,
      foundNoRoom: NO_ROOM.includes(conflict.conflict_type),
    },
  };
  journal.decisions.push(decision);
  phone.isChoosing = true;
  try {
    await during(step, () => app.resolveConflict(userId, conflict.conflict_id, resolution));
    // `resolveConflict` first waits for other changes of the record. If the server has refused one of them,
    // it was merged into this conflict.
    const settled = (await app.listConflicts(userId)).find(
      ({ conflict_id }) => conflict_id === conflict.conflict_id,
    );
    if (settled) decision.refused.fields = settled.localData;
    // Before a merge, `resolveConflict` reads the server's version again.
    if (settled) decision.server = settled.serverData;
  } catch (error) {
    // The conflict stays, as without a connection, or if others' newer changes have made a merge impossible.
    tell?.(`step ${step} settled nothing: ${error}`);
    journal.decisions.splice(journal.decisions.indexOf(decision), 1);
    return false;
  } finally {
    phone.isChoosing = false;
  }
  app.runSyncEngine().catch(() => {});
  return true;
}
