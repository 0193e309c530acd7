import type { Api, Call } from '../calls.ts';
import { showWorkspace } from '../records/workspace.ts';
import { againstRule, Refusal } from '../refusals.ts';
import { nameOf } from '../rules/changes.ts';
import { needConfirmedAddress, userByEmail } from '../rules/people/accounts.ts';
import { acquaintances } from '../rules/people/acquaintances.ts';
import { latestFirst, recordsIn } from '../rules/scope.ts';
import { isTalkedAbout, threadKey } from '../rules/threads.ts';
import type { Content, DirectConversation } from '../store/types.ts';
import { unreadCounts } from './notifications.ts';

export function conversationCalls(api: Api) {
  api.get('/api/me/conversations', summary);

  api.get('/api/direct-conversations', (call) =>
    call.env.data.conversations
      .by('user', call.user.id)
      .sort(latestFirst)
      .map((row) => showDirect(call, row)),
  );

  api.post('/api/direct-conversations', (call) => {
    const { env, user, body } = call;
    const other = userByEmail(env, body.needText('recipientEmail'));
    if (!other) throw nobodyThere();
    if (other.id === user.id) throw againstRule('You can not write to yourself.');
    const known = env.data.conversations.by('user', user.id).find((row) => row.userIds.includes(other.id));
    if (!known && !acquaintances(call).some(({ id }) => id === other.id)) {
      needConfirmedAddress(user);
      if (!other.emailVerified) throw nobodyThere();
    }
    const at = env.stamp();
    const fresh = { id: env.id(), userIds: [user.id, other.id], createdAt: at, updatedAt: at };
    return showDirect(call, known ?? env.data.conversations.put(fresh));
  });
}

const nobodyThere = () => new Refusal(404, 'USER_NOT_FOUND', 'Nobody here has this address.');

const otherIn = ({ user }: Call, row: DirectConversation) =>
  row.userIds.find((id) => id !== user.id) ?? user.id;

function showDirect(call: Call, row: DirectConversation) {
  return { _id: row.id, otherUser: call.viewer.person(otherIn(call, row)), updatedAt: row.updatedAt };
}

/** Every thread of the caller, and every place where they could start one. */
function summary(call: Call) {
  const { user, viewer } = call;
  const availableItems = areas(call);
  const items = availableItems.filter((row) => row.lastMessage !== null).sort(latestFirst);
  const unread = unreadCounts(call);
  return {
    items,
    availableItems,
    users: acquaintances(call),
    workspaces: viewer.workspaces().map((row) => showWorkspace(viewer, row)),
    currentUserEmail: user.email,
    unreadKeys: Object.keys(unread),
    unreadCounts: unread,
    updatedAt: call.env.now(),
  };
}

type Conversation = ReturnType<typeof conversation>;

function areas(call: Call): Conversation[] {
  const { env, user, viewer } = call;
  const { checklists, comments, conversations } = env.data;
  const found: Conversation[] = [];
  for (const kind of ['task', 'note', 'checklist'] as const) {
    for (const record of recordsIn(call, kind) as Content[]) {
      if (!isTalkedAbout(viewer, record)) continue;
      found.push(conversation(call, kind, record.id, nameOf(record), record));
    }
  }
  for (const checklist of checklists.all()) {
    for (const item of checklist.items) {
      const id = `${checklist.id}:${item.id}`;
      const isOwn = viewer.ownActions(checklist, item) !== undefined;
      const hasMessages = comments.by('thread', `checklistItem:${id}`).length > 0;
      if (!(isOwn || hasMessages) || !isTalkedAbout(viewer, checklist, item)) continue;
      found.push(conversation(call, 'checklistItem', id, item.text, checklist));
    }
  }
  for (const row of conversations.by('user', user.id)) {
    found.push(conversation(call, 'direct', row.id, viewer.person(otherIn(call, row)).name, row));
  }
  return found;
}

function conversation(
  call: Call,
  resourceType: string,
  resourceId: string,
  chatTitle: string,
  about: Content | DirectConversation,
) {
  const { env, viewer } = call;
  const { workspaces, comments } = env.data;
  const chatKey = threadKey({ resourceType, resourceId });
  const last = comments.by('thread', chatKey).at(-1);
  const workspace = 'workspaceId' in about ? workspaces.get(about.workspaceId) : undefined;
  const { project } = 'kind' in about ? viewer.placeOf(about) : {};
  return {
    chatKey,
    _id: resourceId,
    resourceId,
    resourceType,
    // An item's text may be longer than any name, and end in half an emoji.
    chatTitle: chatTitle.slice(0, 2000).toWellFormed(),
    projectName: project?.name ?? '',
    // Only company workspaces are named.
    ...(workspace?.type === 'company' ? { workspaceId: workspace.id, workspaceName: workspace.name } : {}),
    lastMessage: last
      ? {
          text: last.text,
          authorName: viewer.person(last.authorId).name,
          createdAt: last.createdAt,
          imageUrl: last.imageUrl,
          fileName: last.fileName,
          fileUrl: last.fileUrl,
        }
      : null,
    createdAt: about.createdAt,
    updatedAt: last?.createdAt ?? about.updatedAt,
  };
}
