import type { Hono } from 'hono';
import type { Env } from '../env.ts';
import { stateOf } from '../rules/scope.ts';
import { Viewer } from '../rules/viewer.ts';
import type { Data } from '../store/data.ts';
import type { Task } from '../store/types.ts';
import { calendarFile } from './calendar-file.ts';

/** The calendar file behind a person's link, for other calendar programs. */
export function calendarPage(app: Hono, env: Env) {
  app.get('/calendar/:file{.+\\.ics}', (c) => {
    const token = c.req.param('file').replace(/\.ics$/, '');
    const [feed] = env.data.calendarFeeds.by('token', token);
    // Asking to delete the account signs the person out everywhere, and ends this link too.
    if (!feed || env.data.users.get(feed.id)?.purgeAfter)
      return c.text('This calendar link has been turned off.', 404);
    return c.body(calendarFile(openTasksOf(env.data, feed.id)), 200, {
      'Content-Type': 'text/calendar; charset=utf-8',
      'Cache-Control': 'no-store',
    });
  });
}

/** The unfinished tasks that a person was given or has made, as far as they may still see them. */
function openTasksOf(data: Data, userId: string): Task[] {
  const viewer = new Viewer(data, userId);
  return data.tasks.by('person', userId).filter((task) => {
    const project = data.projects.get(task.projectId);
    return (
      (task.ownerId === userId || task.people.includes(userId)) &&
      task.status !== 'done' &&
      stateOf(task) === 'active' &&
      project !== undefined &&
      stateOf(project) === 'active' &&
      viewer.can(task, 'view')
    );
  });
}
