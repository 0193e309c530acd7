import { useRouter } from 'expo-router';
import { useState } from 'react';
import { api } from '@/data/api';
import { type ConversationSummary, markConversationCacheDirty } from '@/data/conversations';
import type { Person } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { conversationTitle } from '../rules/conversations';

/** Opens a conversation. If there is none with a person yet, it is created first. */
export function useOpenConversation(showAsRead: (chatKey: string) => void) {
  const { t } = useTranslation();
  const router = useRouter();
  const showAlert = useAppAlert();
  const [opening, setOpening] = useState<string | null>(null);
  const push = (taskId: string, resourceType: string, title: string) =>
    router.push({ pathname: '/chat/[taskId]', params: { taskId, resourceType, title } });

  return {
    opening,
    /** Removes the unread mark here only: the chat itself tells the server that it was read. */
    open(conversation: ConversationSummary) {
      showAsRead(conversation.chatKey);
      push(conversation._id, conversation.resourceType, conversationTitle(conversation, t));
    },
    /** Returns whether it worked. A failure shows an alert. */
    async openDirect({ email = '', fullName }: Person): Promise<boolean> {
      if (opening !== null) return false;
      setOpening(email);
      try {
        const { _id, otherUser } = await api.openDirectConversation(email);
        markConversationCacheDirty();
        push(_id, 'direct', otherUser?.fullName || fullName || email);
        return true;
      } catch (error) {
        console.warn(t('messagesPage.errors.openDirect'), (error as Error).message);
        showAlert(t('chatScreen.errors.title'), error);
        return false;
      } finally {
        setOpening(null);
      }
    },
  };
}
