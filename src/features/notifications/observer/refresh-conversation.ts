import { api } from '@/data/api';
import { markConversationCacheDirty, refreshConversationItem } from '@/data/conversations';

type Conversation = { type: string; id: string };

/** Updates a conversation after a new message, which counts as read if the chat is open. */
export async function refreshConversation({ type, id }: Conversation, isOpen: boolean): Promise<void> {
  if (isOpen) await api.markConversationRead(type, id).catch(() => undefined);
  try {
    await refreshConversationItem(type, id, { unread: !isOpen });
  } catch (error) {
    console.warn('Sohbet özeti güncellenemedi:', (error as Error)?.message);
    markConversationCacheDirty();
  }
}
