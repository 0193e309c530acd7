/*
 * Decides which conversations and people the messages page lists, and the words and icon of each.
 * `visibleConversations` filters by workspace, kind and search text, then sorts. Its search uses
 * `conversationTitle`, so a fallback title can be found as well as a real one. Texts come from the
 * `t` that is passed in, so results depend on the current language.
 */
import type { TFunction } from 'i18next';
import type { ConversationSummary } from '@/data/conversations';
import type { Person, Reference } from '@/data/records';
import type { TextKey } from '@/i18n';

/**
 * `as const` keeps the keys as literal types, from which the translation keys below are built.
 */
export const KINDS = [
  { key: 'task', icon: 'checkbox-outline' },
  { key: 'note', icon: 'document-text-outline' },
  { key: 'checklist', icon: 'list-outline' },
  { key: 'direct', icon: 'person-outline' },
] as const;

const kindOf = (type: string | undefined): (typeof KINDS)[number] | undefined =>
  KINDS.find(({ key }) => key === type);

/**
 * A type outside `KINDS`, such as "checklistItem", gets the general chat bubble.
 */
export const iconOf = ({ resourceType }: ConversationSummary) =>
  kindOf(resourceType)?.icon ?? 'chatbubble-outline';

type Summary = ConversationSummary & {
  chatTitleKey?: TextKey;
  workspace?: Reference;
  project?: { workspaceId?: Reference };
};

export function conversationTitle(conversation: Summary, t: TFunction): string {
  const { chatTitle, chatTitleKey, resourceType } = conversation;
  if (chatTitle) return chatTitle;
  if (chatTitleKey) return t(chatTitleKey);
  // Threads of checklist items have no fallback title of their own.
  const kind = resourceType === 'checklistItem' ? 'checklist' : resourceType || 'direct';
  // A missing type counts as "direct"; "task" reads `messagesPage.fallbackTitles.task`.
  return t(`messagesPage.fallbackTitles.${kind}`);
}

/**
 * A reference is a plain id or an object with `_id` or `id`. Null is an object too, hence the
 * `?.`; it ends as "".
 */
const idIn = (reference: Reference | undefined): string =>
  String((typeof reference === 'object' ? reference?._id || reference?.id : reference) || '');

/** "" for what is personal. */
export const workspaceIdOf = ({ workspaceId, workspace, project }: Summary): string =>
  idIn(workspaceId) || idIn(workspace) || idIn(project?.workspaceId);

type Filter = { type: string; id?: string | null; workspaceId?: string | null };
/**
 * `lower` is applied to the query and to the searched text, so it must treat both alike.
 */
type Choice = { filter: Filter; kind: string; query: string; t: TFunction; lower: (text: string) => string };

/**
 * The `|| 0` turns the NaN of a missing or unreadable date into the oldest time. NaN would make
 * the sort order unreliable.
 */
const timeOf = ({ lastMessage, updatedAt, createdAt }: ConversationSummary): number =>
  Date.parse(lastMessage?.createdAt || updatedAt || createdAt || '') || 0;

/** What the list shows, newest first. */
export function visibleConversations(
  all: readonly ConversationSummary[],
  { filter, kind, query, t, lower }: Choice,
): ConversationSummary[] {
  // Personal conversations have the workspace id "", so this filter ignores any id that it
  // carries.
  const workspaceId = filter.type === 'personal' ? '' : String(filter.workspaceId || filter.id || '');
  const wanted = lower(query.trim());
  const textOf = (conversation: ConversationSummary) => {
    const { projectName, workspaceName, lastMessage, resourceType } = conversation;
    const kind = kindOf(resourceType);
    // The translated name of the kind is searched too, so its word finds conversations that don't
    // contain it.
    const label = kind ? t(`messagesPage.types.${kind.key}`) : '';
    const parts = [conversationTitle(conversation, t), projectName, workspaceName];
    return [...parts, lastMessage?.text, lastMessage?.authorName, label].map((part) => part ?? '').join(' ');
  };
  // The filters build a new array, so sorting leaves the caller's list as it was. Equal times keep
  // their order.
  return all
    .filter((conversation) => filter.type === 'all' || workspaceIdOf(conversation) === workspaceId)
    .filter(({ resourceType }) => kind === 'all' || resourceType === kind)
    .filter((conversation) => !wanted || lower(textOf(conversation)).includes(wanted))
    .sort((a, b) => timeOf(b) - timeOf(a));
}

/** One line about the newest message. */
export function previewText({ lastMessage }: ConversationSummary, t: TFunction): string {
  if (!lastMessage) return t('messagesPage.preview.openChat');
  const { authorName, text, imageUrl, fileName, fileUrl } = lastMessage;
  // A file without a name is shown by a general word. Text comes first below, then photo, then
  // file.
  const file = fileName || fileUrl ? fileName || t('messagesPage.preview.file') : '';
  const photo = imageUrl ? t('messagesPage.preview.photo') : '';
  const said = text || photo || file || t('messagesPage.preview.message');
  return authorName ? `${authorName}: ${said}` : said;
}

/** Whom the user can write to. */
export function visiblePeople(
  people: readonly Person[],
  { ownEmail, query, lower }: { ownEmail: string; query: string; lower: (text: string) => string },
): Person[] {
  // A blank query becomes "", which every text includes, so nobody is dropped by it.
  const wanted = lower(query.trim());
  return people
    .filter(({ email }) => lower(email ?? '') !== lower(ownEmail))
    .filter(({ fullName = '', email = '' }) => lower(`${fullName} ${email}`).includes(wanted));
}
