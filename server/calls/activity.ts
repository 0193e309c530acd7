import type { Api, Call } from '../calls.ts';
import { unreadable } from '../refusals.ts';
import { lookId, placesOf } from '../rules/activity.ts';
import { find, findProject } from '../rules/records.ts';
import type { Activity, Change, Content, ContentKind } from '../store/types.ts';

const pageSize = 30;

export function activityCalls(api: Api) {
  api.get('/api/activity', (call) => {
    const { viewer, query } = call;
    const record = resourceAsked(call, query.resourceType, query.resourceId);
    const feed = feedOf(call, record);
    const people = [...new Set(feed.map((row) => row.actorId))].map((id) => viewer.person(id));
    const rows = feed.filter(
      (row) =>
        (!query.before || row.updatedAt < query.before) && (!query.actor || row.actorId === query.actor),
    );
    const items = rows.slice(0, pageSize);
    const nextCursor = rows.length > pageSize ? items.at(-1)?.updatedAt : undefined;
    return { items: items.map((row) => () => showActivity(call, row)), nextCursor, people };
  });

  api.post('/api/activity', (call) => {
    const { env, user, body } = call;
    const record = resourceAsked(call, body.text('resourceType'), body.reference('resourceId'));
    env.data.looks.put({ id: lookId(user.id, record.id), at: env.stamp() });
    return { ok: true };
  });

  api.get('/api/activity/unseen', (call) => {
    const { env, user, viewer, query } = call;
    const counts: Record<string, number> = {};
    const { tasks, notes, checklists } = env.data;
    for (const table of [tasks, notes, checklists]) {
      for (const record of table.by('project', query.projectId) as Content[]) {
        if (!viewer.can(record, 'view')) continue;
        const seenAt = lastLook(call, record);
        const fresh = env.data.activities
          .by('resource', record.id)
          .filter((row) => row.actorId !== user.id && row.updatedAt > seenAt);
        if (fresh.length > 0) counts[`${record.kind}:${record.id}`] = fresh.length;
      }
    }
    return { counts };
  });
}

const kinds = ['project', 'task', 'note', 'checklist'];

function resourceAsked(call: Call, kind: string | undefined, id: string | null | undefined): Content {
  if (!kind || !kinds.includes(kind)) throw unreadable('Please say what this is about.');
  return kind === 'project' ? findProject(call, id) : find(call, kind as ContentKind, id);
}

/** What happened to a record and to everything in it that the caller may see; the newest first. */
function feedOf(call: Call, record: Content): Activity[] {
  const { env, viewer } = call;
  const { activities } = env.data;
  const rows = [...activities.by('resource', record.id), ...activities.by('place', record.id)];
  const isVisible = (row: Activity) => {
    const thing = env.data.find(row.kind, row.resourceId);
    return viewer.can(thing ?? record, 'view');
  };
  return rows.filter(isVisible).sort((a, b) => (a.updatedAt < b.updatedAt ? 1 : -1));
}

function showActivity({ env, viewer }: Call, row: Activity) {
  // People who can see a task but not its project mustn't learn the title of the task above.
  const project = env.data.projects.get(row.places.at(-1));
  const isTold = ({ field }: Change) => field !== 'parent' || (project && viewer.can(project, 'view'));
  const { id, name, email, avatarUrl } = viewer.person(row.actorId);
  return {
    id: row.id,
    action: row.action,
    actor: { id, name, email, avatarUrl },
    resourceType: row.kind,
    resourceId: row.resourceId,
    subject: row.subject,
    changes: row.changes.filter(isTold).map(({ field, before, after }) => ({ field, before, after })),
    updatedAt: row.updatedAt,
  };
}

/** When the caller last opened the activity of the record, or of a task or project that contains it. */
function lastLook({ env, user }: Call, record: Content): string {
  const looks = [record.id, ...placesOf(env.data, record)].map(
    (id) => env.data.looks.get(lookId(user.id, id))?.at ?? '',
  );
  return looks.sort().at(-1) ?? '';
}
