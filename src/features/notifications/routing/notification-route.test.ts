/*
 * Checks where payloads lead, through the functions that the routing folder exports. The first
 * table covers types, resources and named ids, the second covers links, and the last test covers
 * the pair of route and parent that the list of notifications uses.
 */
import { expect, test } from 'vitest';
import { notificationNavigation, notificationRoute } from './index';

const data = { resourceType: 'task', resourceId: '42' };

// Some rows guard less obvious rules. An empty `resourceId` at the top hides the one in `data`, so
// the search goes on to `resource_id` and finds "yes". "constructor" must not be found as an
// inherited property of the table of paths. "5:9:1" keeps only its first two parts.
test.each([
  [{ type: 'SUPPORT_REPLY' }, '/profile/support'],
  [{ type: 'support_reply', data: { supportTicketId: 's1' } }, '/profile/support/s1'],
  [{ type: 'support_ticket_created', supportTicketId: 's1' }, null],
  [{ type: 'friend_request_accepted' }, '/profile/friends?tab=incoming'],
  [{ type: 'workspace_invitation' }, '/profile/invitations'],
  [{ type: 'workspace_deleted', workspaceId: 'w' }, null],
  [{ type: 'team_added', workspaceId: 'w' }, '/workspaces/w/settings'],
  [{ type: 'team_added', url: '/home' }, '/home'],
  [
    { type: 'comment_created', resourceType: 'checklistItem', resourceId: '5:9' },
    '/chat/5%3A9?resourceType=checklistItem',
  ],
  [{ type: 'direct_message_created', resourceId: 8 }, '/chat/8?resourceType=direct'],
  [
    { conversationId: 'c', resourceType: 'checklistitem', resourceId: '5:9' },
    '/chat/c?resourceType=checklistItem',
  ],
  [{ type: 'task_assigned', data }, '/task-detail/42'],
  [{ resourceType: 'checklistItem', resourceId: '5:9:1' }, '/checklist-item/5/9'],
  [{ resourceType: 'checklistitem', resourceId: '5' }, '/resource-location/checklist/5'],
  [{ resourceType: 'unheard', resourceId: '5', reminderId: 'r' }, '/reminders/r'],
  [
    { resourceType: 'note', resourceId: '', data: { resourceId: 'no', resource_id: 'yes' } },
    '/resource-location/note/yes',
  ],
  [{ resourceType: 'constructor', resourceId: '1' }, null],
  [{ project_id: '../x' }, '/tasks/..%2Fx'],
  [null, null],
])('%j leads to %s', (payload, route) => {
  expect(notificationRoute(payload)).toBe(route);
});

// "//evil.test/home" counts as a path because of its first slash, but its empty second segment
// fits no screen. "tasks/1" has neither a slash in front nor a scheme, so it can't be read at all.
test.each([
  ['https://site.test/projects/42?x=1', '/tasks/42'],
  ['/notes/a%20b', '/resource-location/note/a%20b'],
  ['/notes/%E0%A4%A', null],
  ['/settings/requests/friend', '/profile/friends?tab=incoming'],
  [' /projects?view=all ', '/projects?view=all'],
  ['tasks/1', null],
  ['//evil.test/home', null],
  ['mailto:someone@site.test', null],
  ['/no-such-page', null],
  ['/tasks/..', null],
])('the link %s leads to %s', (url, route) => {
  expect(notificationRoute({ url })).toBe(route);
});

test('the list of notifications opens a thing in its project, and a chat above it', () => {
  const context = { project: { id: '17' } };
  // The same place serves twice: as the route itself for a task, and as the screen beneath for a
  // chat about that task.
  const inProject = '/tasks/17?focus=42';
  expect(notificationNavigation({ type: 'task_assigned', ...data, context })).toEqual({
    route: inProject,
    parent: null,
  });
  const chat = '/chat/42?resourceType=task';
  expect(notificationNavigation({ type: 'comment_created', ...data, context })).toEqual({
    route: chat,
    parent: inProject,
  });
  const subtask = { type: 'comment_created', resourceType: 'subtask', resourceId: '42', context };
  // A chat about a subtask gets no parent, even though the project is known.
  expect(notificationNavigation(subtask).parent).toBeNull();
  const note = { resourceType: 'note', resourceId: 'n', context };
  // Type and id travel as one encoded value, hence "%3A" for the colon.
  expect(notificationNavigation(note).route).toBe('/tasks/17?resource=note%3An');
  expect(notificationNavigation({ type: 'workspace_deleted' })).toEqual({ route: null, parent: null });
});
