import { StyleSheet, Text, View } from 'react-native';
import type { Comment } from '@/data/api';
import { initial } from '@/data/tasks';
import { fonts, onPrimary, useAppTheme } from '@/ui/theme';
import { ownReaction } from '../rules/reactions';
import { ActionBar } from './ActionBar';
import { BubbleBody } from './BubbleBody';
import { BubbleText } from './BubbleText';
import { useBubbleSize } from './look';
import { type DeliveryStatus, MetaLine } from './MetaLine';
import { ReactionChips } from './ReactionChips';
import { ReactionPicker } from './ReactionPicker';
import { SwipeToReply } from './SwipeToReply';

export type ChatBubbleProps = {
  message: Comment;
  mine?: boolean;
  /** First in a run of messages by the same author. */
  showName?: boolean;
  senderName?: string;
  currentUserEmail?: string;
  reactionOpen?: boolean;
  reactionExpanded?: boolean;
  actionOpen?: boolean;
  status?: DeliveryStatus;
  onPress?: () => void;
  onLongPress?: () => void;
  onReaction?: (emoji: string) => void;
  onMoreReactions?: () => void;
  onReactionMenuTouchStart?: () => void;
  onCopy?: () => void;
  onEdit?: () => void;
  onDelete?: () => void;
  onCloseAction?: () => void;
  onReply?: () => void;
  onImagePress?: (url: string) => void;
  onRetry?: () => void;
};

/** One message of a chat. Its parent decides which of its menus is open. */
export function ChatBubble({ message, mine = false, showName = false, ...props }: ChatBubbleProps) {
  const { colors } = useAppTheme();
  const { maxWidth, marginLeft, marginRight } = useBubbleSize();
  const { senderName, status = null, onReaction } = props;
  const own = ownReaction(message.reactions, props.currentUserEmail);
  const menu = { mine, onTouchStart: props.onReactionMenuTouchStart };
  return (
    <SwipeToReply onReply={props.onReply}>
      <View
        style={[styles.row, mine && styles.mine, { marginLeft, marginRight, marginTop: showName ? 10 : 3 }]}
      >
        {!mine && <Avatar name={showName ? (senderName ?? '') : null} />}
        <View style={[{ maxWidth }, styles.column]}>
          {!mine && showName && !!senderName && (
            <BubbleText numberOfLines={1} style={[styles.name, { color: colors.muted }]}>
              {senderName}
            </BubbleText>
          )}
          <View
            style={[
              mine ? styles.right : styles.left,
              (props.reactionOpen || props.actionOpen) && styles.raised,
            ]}
          >
            <BubbleBody
              message={message}
              mine={mine}
              onPress={props.onPress}
              onLongPress={props.onLongPress}
              onImagePress={props.onImagePress}
            />
            {props.reactionOpen && (
              <ReactionPicker
                {...menu}
                isExpanded={props.reactionExpanded ?? false}
                own={own}
                onReaction={onReaction}
                onMore={props.onMoreReactions}
              />
            )}
            {props.actionOpen && (
              <ActionBar
                {...menu}
                hasText={!!message.text}
                onCopy={props.onCopy}
                onEdit={props.onEdit}
                onDelete={props.onDelete}
                onClose={props.onCloseAction}
              />
            )}
          </View>
          <ReactionChips reactions={message.reactions} own={own} mine={mine} onReaction={onReaction} />
          <MetaLine
            isEdited={message.isEdited}
            createdAt={message.createdAt}
            status={status}
            mine={mine}
            onRetry={props.onRetry}
          />
        </View>
      </View>
    </SwipeToReply>
  );
}

/** Leaves an empty space if there is no name, so that the bubbles of one author line up. */
function Avatar({ name }: { name: string | null }) {
  const { colors } = useAppTheme();
  if (name === null) return <View style={styles.avatar} />;
  return (
    <View style={[styles.avatar, { backgroundColor: colors.primary }]}>
      <Text allowFontScaling={false} style={[styles.initial, { color: onPrimary(colors) }]}>
        {initial(name)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 7 },
  mine: { justifyContent: 'flex-end' },
  column: { minWidth: 72, flexShrink: 1 },
  left: { alignSelf: 'flex-start' },
  right: { alignSelf: 'flex-end' },
  // Draws an open menu over the reactions and the time below the bubble.
  raised: { zIndex: 1 },
  name: { marginBottom: 3, paddingHorizontal: 4, fontFamily: fonts.semibold, fontSize: 12, lineHeight: 16 },
  avatar: { width: 30, height: 30, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  initial: { fontFamily: fonts.bold, fontSize: 13 },
});
