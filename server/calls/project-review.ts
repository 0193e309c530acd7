import type { Api, Call } from '../calls.ts';
import { isOverdue, showConsole } from '../records/console.ts';
import { showProject } from '../records/content.ts';
import { againstRule, forbidden } from '../refusals.ts';
import { notify } from '../rules/notices.ts';
import { find, findToChange, revise, touch } from '../rules/records.ts';
import type { Project } from '../store/types.ts';

const reminderHours = [0, 24, 48, 72, 168];
const pause = 24 * 3_600_000;

export function projectReviewCalls(api: Api) {
  api.get('/api/projects/:projectId/review', (call) => {
    const project = find(call, 'project', call.params.projectId);
    needReviewer(call, project);
    return showConsole(call.viewer, project, call.env.now());
  });

  api.patch('/api/projects/:projectId/review', (call) => {
    const { body, viewer } = call;
    const project = findToChange(call, 'project', call.params.projectId, 'view');
    needReviewer(call, project);
    const reviewReminderHours = body.number('reviewReminderHours') ?? project.reviewReminderHours;
    if (!reminderHours.includes(reviewReminderHours))
      throw againstRule('Please choose one of the offered times.');
    const requireTaskApproval = body.flag('requireTaskApproval') ?? project.requireTaskApproval;
    return showProject(viewer, revise(call, project, { reviewReminderHours, requireTaskApproval }));
  });

  api.post('/api/projects/:projectId/review/remind', remind);
}

function needReviewer(call: Call, project: Project) {
  if (!call.viewer.canReview(project)) throw forbidden('Only those who manage the project can do this.');
}

/** Reminds of overdue work, each task at most once a day. */
function remind(call: Call) {
  const { env, user, body } = call;
  const project = findToChange(call, 'project', call.params.projectId, 'view');
  needReviewer(call, project);
  const chosen = body.list('taskIds');
  const now = env.now();
  const result = { reminded: 0, cooldown: 0, unassigned: 0 };
  for (const task of env.data.tasks.by('project', project.id)) {
    if (task.archivedAt || !isOverdue(task, now) || (chosen && !chosen.includes(task.id))) continue;
    if (task.people.length === 0) result.unassigned += 1;
    // Nobody reminds themselves.
    else if (task.people.every((id) => id === user.id)) continue;
    else if (task.overdueRemindedAt && now - Date.parse(task.overdueRemindedAt) < pause) result.cooldown += 1;
    else {
      const text = `${user.fullName} reminds you of “${task.title}”.`;
      notify(call, task.people, { type: 'task_overdue', title: 'Overdue', body: text, about: task });
      touch(call, task, { overdueRemindedAt: new Date(now).toISOString() });
      result.reminded += 1;
    }
  }
  return result;
}
