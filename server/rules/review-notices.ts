import type { Call } from '../calls.ts';
import type { Checklist, Item, Project, Review, Task } from '../store/types.ts';
import { peopleWith } from './audience.ts';
import { notify } from './notices.ts';
import { doersOf } from './ticks.ts';

interface Work {
  review: Review;
  name: string;
  /** Who does the work. */
  people: string[];
  reviewers: () => string[];
  about: Task | Checklist;
  resourceType?: string;
  resourceId?: string;
}

export const taskWork = ({ env }: Call, project: Project, task: Task): Work => ({
  review: task.review,
  name: task.title,
  people: task.people,
  reviewers: () => peopleWith(env.data, project, 'manage_permissions'),
  about: task,
});

export const itemWork = ({ env }: Call, checklist: Checklist, item: Item): Work => ({
  review: item.review,
  name: item.text,
  people: [...item.assignees.map((row) => row.userId), ...doersOf(item)],
  reviewers: () =>
    peopleWith(env.data, env.data.projects.get(checklist.projectId) ?? checklist, 'manage_permissions'),
  about: checklist,
  resourceType: 'checklistItem',
  resourceId: `${checklist.id}:${item.id}`,
});

/** Notifies reviewers of submitted work, and the people who did it of the decision. */
export function tellReview(call: Call, before: Review, work: Work) {
  const { review, name, people, reviewers, ...place } = work;
  const last = review.history.at(-1);
  if (review.history.length === before.history.length || !last) return;
  const actor = call.user.fullName;
  const doers = review.submittedBy ? [...people, review.submittedBy] : people;
  if (last.action === 'submitted') {
    const texts = { title: 'Work to review', body: `${actor} submitted “${name}”.` };
    notify(call, reviewers(), { type: 'task_review_submitted', ...texts, ...place });
  } else if (last.action === 'approved') {
    const texts = { title: 'Approved', body: `${actor} approved “${name}”.` };
    notify(call, doers, { type: 'task_review_approved', ...texts, ...place });
  } else if (last.action === 'changes_requested') {
    const texts = { title: 'Changes requested', body: `${actor} sent “${name}” back: ${last.note ?? ''}` };
    notify(call, doers, { type: 'task_changes_requested', ...texts, ...place });
  }
}
