import { StyleSheet, View } from 'react-native';
import type { CommentReply } from '@/data/api';
import { useTranslation } from '@/i18n';
import { fonts, radius } from '@/ui/theme';
import { shownText } from '@/ui/widgets';
import { quoteTexts } from '../rules/people';
import { BubbleText } from './BubbleText';
import { useBubbleColors } from './look';

type Props = { quoted: CommentReply; mine: boolean };

/** The message that this one answers. */
export function ReplyQuote({ quoted, mine }: Props) {
  const { t } = useTranslation();
  const { text: color, faint, inset } = useBubbleColors(mine);
  const words = { message: t('chatBubble.messageFallback'), photo: t('chatBubble.photo') };
  const { name, text } = quoteTexts(quoted, words);
  return (
    <View style={[styles.quote, { backgroundColor: inset, borderLeftColor: faint }]}>
      <BubbleText numberOfLines={1} style={[styles.name, { color }]}>
        {name}
      </BubbleText>
      <BubbleText numberOfLines={2} style={[styles.text, { color: faint }]}>
        {shownText(text)}
      </BubbleText>
    </View>
  );
}

const styles = StyleSheet.create({
  quote: {
    minWidth: 150,
    paddingHorizontal: 9,
    paddingVertical: 6,
    borderLeftWidth: 3,
    borderRadius: radius.sm,
  },
  name: { fontFamily: fonts.bold, fontSize: 12, lineHeight: 16 },
  text: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
});
