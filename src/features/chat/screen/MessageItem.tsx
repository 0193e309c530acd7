import type { Comment } from '@/data/api';
import { ChatBubble } from '../bubble/ChatBubble';
import { isPending } from '../delivery/pending-comment';
import { senderName } from '../rules/people';
import { useChat, useChatUi } from './ChatContext';

type Props = { message: Comment; showName: boolean };

/** One message of the list, with what the user may do to it. */
export function MessageItem({ message, showName }: Props) {
  const { people, ownEmail, ui, outbox, actions } = useChat();
  const menu = useChatUi((state) => (state.menu?.id === message._id ? state.menu.kind : null));
  const shown = {
    message,
    showName,
    senderName: senderName(message, people),
    currentUserEmail: ownEmail,
    onImagePress: (picture: string) => ui.set({ picture }),
  };
  if (isPending(message)) {
    return (
      <ChatBubble
        {...shown}
        mine
        status={message._status}
        onRetry={() => outbox.retry(message._id)}
        onLongPress={() => actions.askAboutFailed(message)}
      />
    );
  }
  const mine = message.authorEmail === ownEmail;
  const toggleActions = () => actions.toggleActions(message);
  return (
    <ChatBubble
      {...shown}
      mine={mine}
      reactionOpen={menu === 'reactions' || menu === 'allReactions'}
      reactionExpanded={menu === 'allReactions'}
      actionOpen={menu === 'actions'}
      onPress={mine ? toggleActions : () => actions.toggleReactions(message)}
      onLongPress={toggleActions}
      onReaction={mine ? undefined : (emoji) => void actions.handleReaction(message, emoji)}
      onMoreReactions={mine ? undefined : () => actions.showAllReactions(message)}
      onReactionMenuTouchStart={actions.touchMenu}
      onCopy={() => void actions.copyMessage(message)}
      onEdit={() => actions.startEdit(message)}
      onDelete={() => actions.askToRemove(message)}
      onCloseAction={actions.closeMenu}
      onReply={() => actions.startReply(message)}
    />
  );
}
