import { expect, test } from 'vitest';
import { offeredReview } from './offered';

const shown = (...[work, rights]: Parameters<typeof offeredReview>) =>
  Object.entries(offeredReview(work, rights))
    .filter(([, isShown]) => isShown)
    .map(([name]) => name);

const member = { canSubmit: true, requireApproval: true };
const reviewer = { ...member, canReview: true };

test.each([
  ['a reviewer of approved work', { status: 'done', reviewState: 'approved' }, reviewer, ['requestChanges']],
  ['a reviewer of submitted work', { reviewState: 'pending' }, reviewer, ['approve', 'requestChanges']],
  ['a member whose work was sent back', { reviewState: 'changes_requested' }, member, ['submit']],
  ['a member whose work waits', { reviewState: 'pending' }, member, ['isWaiting']],
  ['a member with a ticked item', { done: true }, member, []],
  ['a project without approval', { status: 'done' }, { canSubmit: true }, ['isApprovalOff']],
] as const)('%s', (_, work, rights, offered) => {
  expect(shown(work, rights)).toEqual(offered);
});
