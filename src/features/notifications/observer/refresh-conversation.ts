import { api } from '@/data/api';
import { markConversationCacheDirty, refreshConversationItem } from '@/data/conversations';

type Conversation = { type: string; id: string };

/** A message has come in. What the user has before their eyes counts as read. */
export async function refreshConversation({ type, id }: Conversation, isOpen: boolean): Promise<void> {
  if (isOpen) await api.markConversationRead(type, id).catch(() => undefined);
  try {
    await refreshConversationItem(type, id, { unread: !isOpen });
  } catch (error) {
    console.warn('Sohbet özeti güncellenemedi:', (error as Error)?.message);
    markConversationCacheDirty();
  }
}
