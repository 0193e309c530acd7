import { Pressable, StyleSheet, View } from 'react-native';
import type { Comment } from '@/data/api';
import { resolveFileUrl } from '@/data/files/file-references';
import { fonts, useAppTheme } from '@/ui/theme';
import { shownText } from '@/ui/widgets';
import { isPending } from '../delivery/pending-comment';
import { BubblePicture } from './BubblePicture';
import { BubbleText } from './BubbleText';
import { FileCard } from './FileCard';
import { useBubbleColors, useBubbleSize } from './look';
import { ReplyQuote } from './ReplyQuote';

/** Only http(s) addresses: a message from others must not make the app show a file of this phone. */
const sentUrl = (reference: string | null | undefined): string | null => {
  const url = resolveFileUrl(reference);
  return url && /^https?:/i.test(url) ? url : null;
};

type Props = {
  message: Comment;
  mine: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
  onImagePress?: (url: string) => void;
};

/** The bubble itself: quote, picture, document and text. */
export function BubbleBody(props: Props) {
  const { message, mine, onPress, onLongPress, onImagePress } = props;
  const { colors } = useAppTheme();
  const { fill, text: color } = useBubbleColors(mine);
  const { maxWidth } = useBubbleSize();
  const { text, replyTo, imageUrl } = message;
  const image = isPending(message) ? imageUrl : sentUrl(imageUrl);
  const file = sentUrl(message.fileUrl);
  const hasFile = !!file || (isPending(message) && !!message.fileName);
  return (
    <Pressable
      // If the whole bubble were one element, screen readers could not reach its picture and document.
      accessible={!image && !file}
      onPress={onPress}
      onLongPress={onLongPress}
      style={[
        styles.bubble,
        { maxWidth, backgroundColor: fill },
        mine ? styles.mine : [styles.others, { borderColor: colors.border }],
      ]}
    >
      {replyTo && <ReplyQuote quoted={replyTo} mine={mine} />}
      {image && (
        <BubblePicture
          url={image}
          mine={mine}
          onPress={() => onImagePress?.(image)}
          onLongPress={onLongPress}
        />
      )}
      {hasFile && <FileCard message={message} url={file} mine={mine} />}
      {!!text && <BubbleText style={[styles.text, { color }]}>{shownText(text)}</BubbleText>}
      {!text && !image && !hasFile && <View style={styles.nothing} />}
    </Pressable>
  );
}

const CORNER = 17;

const styles = StyleSheet.create({
  bubble: { minWidth: 72, padding: 10, gap: 7, borderRadius: CORNER },
  mine: { borderBottomRightRadius: 5 },
  others: { borderBottomLeftRadius: 5, borderWidth: StyleSheet.hairlineWidth },
  text: { fontFamily: fonts.regular, fontSize: 15, lineHeight: 21 },
  nothing: { height: 20 },
});
