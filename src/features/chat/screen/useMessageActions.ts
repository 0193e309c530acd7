import { useState } from 'react';
import type { Comment } from '@/data/api';
import { createState, type State } from '@/data/state';
import { useTranslation } from '@/i18n';
import { copyText } from '@/platform/clipboard';
import { useAppAlert, useAppToast, userErrorMessage } from '@/ui/feedback';
import type { Drafts } from '../composer/drafts';
import type { Outbox } from '../delivery/outbox';
import type { PendingComment } from '../delivery/pending-comment';
import type { Thread } from '../thread/thread';
import type { ChatUi } from './ChatContext';

type Options = { thread: Thread; outbox: Outbox; drafts: Drafts; ui: State<ChatUi>; wake: () => void };

/** Where the draft of an edited message is kept. */
export const editPlace = (message: Comment): string => `edit:${message._id}`;

/** What the user does with one message. */
export function useMessageActions({ thread, outbox, drafts, ui, wake }: Options) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const showToast = useAppToast();

  const closeMenu = () => ui.set({ menu: null });
  const [touch] = useState(() => createState({ isInMenu: false }));

  /** Returns whether it worked. A failure shows an alert. */
  async function attempt(failure: 'copy' | 'update' | 'delete' | 'reaction', work: () => Promise<void>) {
    try {
      await work();
      return true;
    } catch (error) {
      console.warn('Mesaj işlemi başarısız:', (error as Error).message);
      showAlert(t('chatScreen.errors.title'), t(`chatScreen.errors.${failure}`));
      return false;
    }
  }

  const toggleMenu = ({ _id: id }: Comment, kind: 'actions' | 'reactions') =>
    ui.set(({ menu }) => {
      const isOpen = menu?.id === id && (menu.kind === 'actions') === (kind === 'actions');
      return { menu: isOpen ? null : { id, kind } };
    });

  const stopEditing = (message: Comment) => {
    drafts.forget(editPlace(message));
    ui.set(({ editing }) => (editing?._id === message._id ? { editing: null } : {}));
  };

  const remove = (message: Comment) =>
    attempt('delete', async () => {
      await thread.remove(message._id);
      wake();
    });

  return {
    closeMenu,
    /** Call when a touch begins in an open menu, so that `touchScreen`, called next, doesn't close it. */
    touchMenu: () => touch.set({ isInMenu: true }),
    touchScreen() {
      if (!touch.get().isInMenu) closeMenu();
      touch.set({ isInMenu: false });
    },
    toggleReactions: (message: Comment) => toggleMenu(message, 'reactions'),
    toggleActions(message: Comment) {
      ui.set({ keepsPosition: true });
      toggleMenu(message, 'actions');
    },
    showAllReactions: ({ _id: id }: Comment) => ui.set({ menu: { id, kind: 'allReactions' } }),

    async copyMessage({ text }: Comment) {
      if (!text) return;
      const isCopied = await attempt('copy', () => copyText(text));
      if (!isCopied) return;
      closeMenu();
      showToast(t('chatScreen.success.copied'));
    },

    startReply: (message: Comment) => ui.set({ menu: null, replyTo: message }),
    startEdit: (message: Comment) => ui.set({ menu: null, replyTo: null, editing: message }),
    stopEditing,
    async saveEdit(message: Comment, text: string) {
      closeMenu();
      const isSaved = await attempt('update', () => thread.edit(message._id, text));
      if (!isSaved) return;
      stopEditing(message);
      wake();
    },

    askToRemove(message: Comment) {
      closeMenu();
      showAlert(t('chatScreen.delete.title'), t('chatScreen.delete.message'), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('chatScreen.delete.confirm'), style: 'destructive', onPress: () => void remove(message) },
      ]);
    },

    async handleReaction(message: Comment, emoji: string) {
      const isSaved = await attempt('reaction', () => thread.react(message._id, emoji));
      // On a slow line, the menu of another message may be open by now.
      if (isSaved) ui.set(({ menu }) => (menu?.id === message._id ? { menu: null } : {}));
    },

    askAboutFailed({ _id, _status, _refusal }: PendingComment) {
      if (_status !== 'failed') return;
      const reason = [t('chatScreen.errors.send'), userErrorMessage(_refusal)].filter(Boolean).join('\n');
      showAlert(t('chatScreen.delete.title'), reason, [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('chatBubble.retry'), onPress: () => outbox.retry(_id) },
        {
          text: t('chatScreen.delete.confirm'),
          style: 'destructive',
          onPress: () => outbox.discard(_id),
        },
      ]);
    },
  };
}
