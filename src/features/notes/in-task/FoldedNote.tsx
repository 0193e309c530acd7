import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import { unseenTitleStyle } from '@/ui/unseen';
import { hapticFeedback } from '@/ui/widgets';
import { NoteFormattedView } from '../formatted/NoteFormattedView';
import { inlineText } from './inline-text';
import type { NoteInlineDetailProps } from './NoteInlineDetail';
import type { InlineNote } from './useInlineNote';

type Props = Pick<NoteInlineDetailProps, 'style' | 'emphasize' | 'onExpand' | 'onLongPress'> & {
  note: InlineNote;
};

const LONG_PRESS_MS = 280;

/** The beginning of a collapsed note. A tap expands the note. */
export function FoldedNote({ note, style, emphasize, onExpand, onLongPress }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { text, images, title, formatted } = note;
  const count = images.length;
  const otherwise = count > 0 ? t('taskLinks.imageCount', { count }) : t('taskLinks.emptyNote');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('taskLinks.accessibility.openNote', {
        title: title || t('taskLinks.untitledNote'),
      })}
      disabled={!onExpand && !onLongPress}
      delayLongPress={LONG_PRESS_MS}
      onPress={
        onExpand &&
        (() => {
          hapticFeedback.light();
          onExpand();
        })
      }
      onLongPress={onLongPress}
      style={style}
    >
      {formatted && text ? (
        <View style={styles.formatted}>
          <NoteFormattedView html={formatted} />
        </View>
      ) : (
        <Text
          numberOfLines={2}
          style={[
            inlineText.text,
            styles.text,
            { color: text ? colors.text : colors.subtleText },
            emphasize && unseenTitleStyle,
          ]}
        >
          {text || otherwise}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // Browsers would show the upper half of the third line in a padding.
  text: { minHeight: 21, paddingVertical: 0, marginVertical: 8.5 },
  formatted: { maxHeight: 54, marginVertical: 8.5, overflow: 'hidden', pointerEvents: 'none' },
});
