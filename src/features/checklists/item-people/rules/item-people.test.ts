import { expect, test } from 'vitest';
import { candidatesOf } from './candidates';
import {
  type ChecklistItemAssignee,
  selectionOf,
  sharesOf,
  toggleAction,
  togglePerson,
  withOwnPeople,
} from './selection';

const person = (id: string, fields = {}) => ({ _id: id, fullName: id, email: `${id}@x.org`, ...fields });

test('who may only look keeps that, and who is chosen anew gets the usual rights', () => {
  const given = [person('ben', { actions: [] }), person('cem'), person('ada', { actions: ['edit'] })];
  let selection = selectionOf(given as ChecklistItemAssignee[]);
  selection = togglePerson(togglePerson(selection, 'ada'), 'ada');
  selection = toggleAction(toggleAction(selection, 'cem', 'edit'), 'cem', 'comment');
  expect(sharesOf(selection)).toEqual([
    { userId: 'ben', actions: [] },
    { userId: 'cem', actions: ['complete', 'edit'] },
    { userId: 'ada', actions: ['complete', 'comment'] },
  ]);
  expect(sharesOf(togglePerson(new Map(), 'ada', false))).toEqual([{ userId: 'ada', actions: ['comment'] }]);
});

test('rights are saved in their order, also those that join what others have chosen', () => {
  const given = (...actions: ('complete' | 'edit' | 'comment')[]) => [{ userId: 'ben', actions }];
  expect(withOwnPeople(given(), given('complete'), given('comment'))).toEqual(given('complete', 'comment'));
});

test('everybody around can be chosen once, apart from the user', () => {
  const member = (id: string, status?: string) => ({
    _id: `m-${id}`,
    userId: id,
    user: person(id),
    role: 'member' as const,
    status,
  });
  const found = candidatesOf(
    {
      members: [member('me'), member('zoe'), member('left', 'invited')],
      friends: [
        { id: 'f', user: person('zoe') },
        { id: 'g', user: person('ada') },
      ],
      assignees: [person('old') as ChecklistItemAssignee],
      user: person('me'),
    },
    'en',
  );
  expect(found.map(({ userId }) => userId)).toEqual(['ada', 'old', 'zoe']);
});
