import { Body } from '../body.ts';
import type { Api, Call } from '../calls.ts';
import { show } from '../records/content.ts';
import { againstRule, Refusal, unreadable } from '../refusals.ts';
import { readChangedPeople } from '../rules/people/read-people.ts';
import { find, findToChange, needOne, revise } from '../rules/records.ts';
import { kindIn, kinds } from '../rules/resource-kind.ts';
import { archive, deleteForever, restore, trash, unarchive } from '../rules/states.ts';
import { transfer } from '../rules/transfer.ts';
import type { ContentKind } from '../store/types.ts';

export function resourceCalls(api: Api) {
  api.postInParts('/api/resources/bulk', bulk);

  api.post('/api/resources/:resourceType/:resourceId/transfer', (call) => {
    const record = findToChange(call, kindIn(call.params.resourceType), call.params.resourceId, 'view');
    return show(call.viewer, transfer(call, record, readTarget(call.body)));
  });
}

const readTarget = (body: Body) => ({
  workspaceId: body.reference('targetWorkspaceId'),
  projectId: body.reference('targetProjectId'),
  taskId: body.reference('targetTaskId'),
});

/** Each operation is a nested transaction: if one is refused, the others are still carried out. */
function* bulk(call: Call) {
  const operations = call.body.list('operations');
  if (!operations) throw unreadable('Please say what should be done.');
  const named = new Set<string | null>();
  const results: ({ ok: boolean } & Record<string, unknown>)[] = [];
  for (const entry of operations) {
    const body = new Body((entry ?? {}) as Record<string, unknown>);
    const { resourceType, id } = body.fields;
    try {
      // Moving a large project to and fro would take all memory.
      const recordId = body.reference('id') ?? null;
      if (named.has(recordId)) throw againstRule('Each record can be changed only once at a time.');
      named.add(recordId);
      call.env.data.store.change(() => perform({ ...call, body }));
      results.push({ ok: true, resourceType, id });
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      results.push({ ok: false, resourceType, id, code: error.code, message: error.message });
    }
    yield;
  }
  const failedCount = results.filter((result) => !result.ok).length;
  return { ok: failedCount === 0, failedCount, results };
}

function perform(call: Call) {
  const { body } = call;
  const kind = body.choice('resourceType', kinds);
  const id = body.reference('id');
  if (!kind) throw unreadable('This can not be changed here.');
  const changed = (...rights: Parameters<typeof needOne>[2]) => findToChange(call, kind, id, ...rights);
  const inAnyState = (...rights: Parameters<typeof needOne>[2]) => {
    const record = find(call, kind as ContentKind, id);
    needOne(call, record, rights);
    return record;
  };
  switch (body.text('action')) {
    case 'archive':
      return archive(call, changed('edit', 'delete'));
    case 'unarchive':
      return unarchive(call, changed('edit', 'delete'));
    case 'restore':
      return restore(call, inAnyState('edit', 'delete'));
    case 'trash':
      if (kind === 'task') throw againstRule('Tasks can only be deleted for good.');
      return trash(call, inAnyState('delete'));
    case 'delete':
      // The same as deleting a single record: only tasks have no trash.
      return (kind === 'task' ? deleteForever : trash)(call, inAnyState('delete'));
    case 'deleteForever':
      return deleteForever(call, inAnyState('delete'));
    case 'transfer':
      return transfer(call, changed('view'), readTarget(body));
    case 'assign': {
      const record = changed('view');
      if (!body.has('assignees')) throw unreadable('Please say who it is for.');
      const people = readChangedPeople(call, record, 'assignees');
      if (!people) return record;
      return revise(call, record, { ...people, ...(kind === 'task' ? { assignedBy: call.user.id } : {}) });
    }
    default:
      throw unreadable('Please say what should be done.');
  }
}
