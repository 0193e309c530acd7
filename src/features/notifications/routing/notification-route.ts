/*
 * Finds the screen for a notification by trying its type, then its resource, then ids under names
 * such as `taskId`, and last its link. The first step that gives a route wins, and null passes the
 * question on to the next. Ids are encoded by the path builders, while a link has to match a known
 * screen.
 */
import { ownEntry } from '@/data/own-entry';
import { MESSAGE_TYPES } from '../message-types';
import { routeOfLink } from './link-route';
import {
  chatPath,
  checklistItemPath,
  FRIEND_REQUESTS,
  locationPath,
  projectPath,
  reminderPath,
  supportPath,
  taskPath,
  workspaceSettingsPath,
} from './paths';
import {
  conversationIdOf,
  linkOf,
  type NotificationPayload,
  namedIdOf,
  resourceTypeOf,
  supportTicketIdOf,
  targetIdOf,
  typeOf,
  workspaceIdOf,
} from './payload';

/**
 * These are tested before all steps; "support_ticket_created" would otherwise match the "support_"
 * prefix and open a ticket.
 */
const NOWHERE = ['support_ticket_created', 'workspace_deleted'];
const INVITATIONS = ['resource_invitation', 'workspace_invitation'];
const ABOUT_A_WORKSPACE = ['team_added', 'workspace_ownership_transferred'];

/**
 * The keys are in lower case because `resourceTypeOf` returns lower case.
 */
const PATH_OF_RESOURCE: Record<string, (id: string) => string> = {
  project: projectPath,
  task: taskPath,
  subtask: taskPath,
  note: (id) => locationPath('note', id),
  checklist: (id) => locationPath('checklist', id),
  checklistitem: checklistItemPath,
};

/** Where a notification leads, or null. Never fails. */
export function notificationRoute(payload: NotificationPayload): string | null {
  const type = typeOf(payload);
  if (NOWHERE.includes(type)) return null;
  return (
    routeOfType(type, payload) ??
    routeOfResource(type, payload) ??
    routeOfNamedId(payload) ??
    routeOfLink(linkOf(payload))
  );
}

function routeOfType(type: string, payload: NotificationPayload): string | null {
  if (type.startsWith('support_')) {
    const ticketId = supportTicketIdOf(payload);
    return ticketId ? supportPath(ticketId) : '/profile/support';
  }
  if (type.includes('friend') && type.includes('request')) return FRIEND_REQUESTS;
  if (INVITATIONS.includes(type)) return '/profile/invitations';
  // Without a workspace id this step gives null, so a "team_added" that has only a link still
  // opens the link.
  const workspaceId = ABOUT_A_WORKSPACE.includes(type) && workspaceIdOf(payload);
  return workspaceId ? workspaceSettingsPath(workspaceId) : null;
}

function routeOfResource(type: string, payload: NotificationPayload): string | null {
  const resourceType = resourceTypeOf(payload);
  const id = targetIdOf(payload);
  if (resourceType === 'support' && id) return supportPath(id);

  // Types are in lower case here, but the chat screen expects this one in camel case.
  const chatType = resourceType === 'checklistitem' ? 'checklistItem' : resourceType;
  // A message opens the chat rather than the thing it is about. An empty `chatType` falls back to
  // "direct" or "task".
  if (MESSAGE_TYPES.includes(type) && id) {
    return chatPath(id, chatType || (type === 'direct_message_created' ? 'direct' : 'task'));
  }
  // A conversation id leads to the chat whatever the type is, so this must come before the
  // resource's own path.
  const conversationId = conversationIdOf(payload);
  if (conversationId)
    return chatPath(conversationId, chatType || (type.includes('direct') ? 'direct' : 'task'));

  // An unknown resource type finds no entry and leaves the payload to the named ids.
  const pathOf = ownEntry(PATH_OF_RESOURCE, resourceType);
  return id && pathOf ? pathOf(id) : null;
}

function routeOfNamedId(payload: NotificationPayload): string | null {
  const reminderId = namedIdOf(payload, 'reminder');
  if (reminderId) return reminderPath(reminderId);
  // The order matters if a payload names several things: with both `taskId` and `projectId`, the
  // task opens, being the narrower place.
  for (const kind of ['task', 'project', 'note', 'checklist'] as const) {
    const id = namedIdOf(payload, kind);
    if (id) return PATH_OF_RESOURCE[kind]?.(id) ?? null;
  }
  return null;
}
