import type { Api } from '../calls.ts';
import { show } from '../records/content.ts';
import { unreadable } from '../refusals.ts';
import { newProject } from '../rules/defaults.ts';
import { readChangedPeople, readPeople } from '../rules/people/read-people.ts';
import { workspaceToCreateIn } from '../rules/places.ts';
import { date, fieldsReader, neededText, text } from '../rules/read-fields.ts';
import { create, findProject, needOne, revise, target, targetInAnyState } from '../rules/records.ts';
import { recordsIn } from '../rules/scope.ts';
import { archive, deleteForever, restore, trash, unarchive } from '../rules/states.ts';
import type { Project } from '../store/types.ts';

const readFields = fieldsReader<Project, 'requireTaskApproval' | 'reviewReminderHours'>({
  name: neededText,
  description: text,
  startDate: date,
  dueDate: date,
});

export function projectCalls(api: Api) {
  api.get('/api/projects', (call) => {
    const { archive, trash } = call.query;
    const state = trash === 'true' ? 'trash' : archive === 'true' ? 'archive' : 'active';
    return recordsIn(call, 'project', state).map((project) => () => show(call.viewer, project));
  });

  api.get('/api/projects/:projectId', (call) => show(call.viewer, findProject(call, call.params.projectId)));

  api.post('/api/projects', (call) => {
    const workspaceId = workspaceToCreateIn(call, call.body.reference('workspaceId'));
    const project = create<Project>(call, {
      ...newProject,
      workspaceId,
      name: call.body.needText('name'),
      ...readFields(call.body),
      people: readPeople(call, call.body, 'assignees') ?? [],
    });
    return show(call.viewer, project);
  });

  api.put('/api/projects', (call) => {
    const project = target(call, 'project', 'edit', 'assign');
    const fields = readFields(call.body.changing(project));
    if (Object.keys(fields).length > 0) needOne(call, project, ['edit']);
    const people = readChangedPeople(call, project, 'assignees');
    return show(call.viewer, revise(call, project, { ...fields, ...people }));
  });

  api.patch('/api/projects', (call) => {
    const action = call.body.choice('action', ['archive', 'unarchive', 'restore']);
    if (action === 'restore') {
      return show(call.viewer, restore(call, targetInAnyState(call, 'project', 'edit', 'delete')));
    }
    if (!action) throw unreadable('Please say what should happen to the project.');
    const project = target(call, 'project', 'edit', 'delete');
    return show(call.viewer, action === 'archive' ? archive(call, project) : unarchive(call, project));
  });

  api.delete('/api/projects', (call) => {
    const project = targetInAnyState(call, 'project', 'delete');
    if (call.body.flag('forever')) deleteForever(call, project);
    else trash(call, project);
    return { ok: true };
  });
}
