import type { Call } from './calls.ts';
import { show } from './records/content.ts';
import { gone } from './refusals.ts';
import { rememberedAnswer, shortened } from './repeats.ts';
import { showComment } from './rules/threads.ts';

/**
 * The answer to a change that was carried out already; null if it is new. A phone may send a change again after
 * months without a connection. If only the id is left by then, it gets what is behind that id now.
 */
export function earlierAnswer(call: Call, key: string): string | null {
  const answer = rememberedAnswer(call.env, call.user.id, key);
  if (!answer?.startsWith(shortened)) return answer;
  const id = answer.slice(shortened.length);
  return JSON.stringify(id ? presentOf(call, id) : { ok: true });
}

function presentOf(call: Call, id: string): object {
  const { projects, tasks, notes, checklists, comments, files, reminders, supportRequests } = call.env.data;
  const record = projects.get(id) ?? tasks.get(id) ?? notes.get(id) ?? checklists.get(id);
  if (record && call.viewer.can(record, 'view')) return show(call.viewer, record);
  const comment = comments.get(id);
  if (comment?.authorId === call.user.id) return showComment(call, comment);
  if (files.get(id) ?? reminders.get(id) ?? supportRequests.get(id)) return { _id: id, id };
  throw gone();
}
