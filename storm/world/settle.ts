import type { Decision } from '../judge/journal.ts';
import type { Phone } from './phone.ts';
import { during, stepOf } from './tags.ts';
import type { World } from './world.ts';

/** Conflicts of a new record whose place was taken or deleted: it can only be kept without a place. */
const NO_ROOM = ['linked_resource_limit', 'deleted_on_server', 'dependency_conflict', 'validation_conflict'];

/** Resolves a conflict of the phone's user in one of the ways that the screen offers. */
export async function settle(world: World, phone: Phone, step: number, choice: number): Promise<boolean> {
  const { records, journal, tell } = world;
  const { app, person } = phone;
  if (!person) return false;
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
  // Written down before the conflict is resolved: afterwards, the change may be sent again or be gone.
  const decision: Decision = {
    step,
    phone: phone.number,
    userId,
    record,
    resolution,
    base: conflict.baseData,
    server: conflict.serverData,
    refused: {
      step: stepOf(refused.client_operation_id),
      isCreation,
      fields: conflict.localData,
      foundNoRoom: NO_ROOM.includes(conflict.conflict_type),
    },
  };
  journal.decisions.push(decision);
  try {
    await during(step, () => app.resolveConflict(userId, conflict.conflict_id, resolution));
    // Something that the person had typed before may have been merged into the conflict only now.
    const settled = (await app.listConflicts(userId)).find(
      ({ conflict_id }) => conflict_id === conflict.conflict_id,
    );
    if (settled) decision.refused.fields = settled.localData;
    // Lists are merged in their newest versions, not in those of the refusal.
    if (settled) decision.server = settled.serverData;
  } catch (error) {
    // Others have gone on writing, or the connection is gone: the conflict stays.
    tell?.(`step ${step} settled nothing: ${error}`);
    journal.decisions.splice(journal.decisions.indexOf(decision), 1);
    return false;
  }
  app.runSyncEngine().catch(() => {});
  return true;
}
