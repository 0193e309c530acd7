import { ChatInput } from '../composer/ChatInput';
import type { ChatAttachment, ChatImage } from '../delivery/pending-comment';
import { senderName } from '../rules/people';
import { threadPlace } from '../thread/thread-ref';
import { useChat, useChatUi } from './ChatContext';
import { editPlace } from './useMessageActions';

type Props = { onHeightChange: (height: number) => void; scrollToEnd: () => void };

/** Writes a new message or edits an older one. An unsent new message is kept during an edit. */
export function ChatComposer({ onHeightChange, scrollToEnd }: Props) {
  const { place, ui, outbox, drafts, people, actions } = useChat();
  const editing = useChatUi((state) => state.editing);
  const answered = useChatUi((state) => state.replyTo);
  const replyTo = answered && {
    commentId: answered._id,
    authorName: senderName(answered, people),
    authorEmail: answered.authorEmail,
    text: answered.text ?? '',
    imageUrl: answered.imageUrl ?? null,
    fileName: answered.fileName ?? null,
  };

  const handleSend = (text: string, image: ChatImage | null, attachment: ChatAttachment | null) => {
    outbox.send(place, { text, image, attachment, replyTo });
    ui.set({ menu: null, replyTo: null, keepsPosition: false });
    scrollToEnd();
  };
  const shared = {
    bottomOffset: 12,
    onHeightChange,
    onFocus: () => {
      ui.set({ keepsPosition: false });
      scrollToEnd();
    },
  };
  if (editing) {
    const edited = editPlace(editing);
    return (
      <ChatInput
        {...shared}
        key={editing._id}
        editing
        place={edited}
        draft={drafts.of(edited, editing.text)}
        onSend={(text) => actions.saveEdit(editing, text)}
        onCancelEdit={() => actions.stopEditing(editing)}
      />
    );
  }
  const thread = threadPlace(place);
  return (
    <ChatInput
      {...shared}
      key="new"
      place={thread}
      draft={drafts.of(thread)}
      allowAttachments={place.type !== 'checklistItem'}
      onSend={handleSend}
      replyTo={replyTo}
      onCancelReply={() => ui.set({ replyTo: null })}
    />
  );
}
