/*
 * Shows work that was sent back, with the first assignee, the time of the review and the
 * reviewer's note. The card as a whole is one button that opens the entry, and nothing inside it
 * is handled separately.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { reviewTimeAgo } from '@/features/review';
import { useTranslation } from '@/i18n';
import { useNow } from '@/ui/hooks/useNow';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { useOpenEntry } from '../actions/useOpenEntry';
import { CardLine, HeadContent } from './CardHead';
import { cardStyle } from './card-style';
import { PersonRow } from './PersonRow';
import { Quote } from './Quote';
import { TaskMetaRow } from './TaskMetaRow';

/** Work that was sent back for changes. */
export function ChangesCard({ entry }: { entry: ReviewEntry }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const now = useNow(entry);
  const openEntry = useOpenEntry();
  // Only the first assignee is shown. The fallback to an empty array covers a missing list, and
  // then, as with an empty one, the line says that nobody is assigned.
  const [assignee] = entry.assignees ?? [];
  const textStyle = [styles.text, { color: colors.muted }];
  // HeadContent is used in place of CardHead because CardHead is a Pressable itself and would take
  // the press from the card. The quote's label joins its parts after dropping empty ones: with a
  // reviewer named Ana it ends in " · Ana", without a name the separator is gone too.
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => openEntry(entry)}
      style={({ pressed }) => [cardStyle(colors), pressed && styles.pressed]}
    >
      <View style={styles.head}>
        <HeadContent entry={entry} />
      </View>
      <CardLine
        left={
          assignee ? (
            <PersonRow person={assignee} />
          ) : (
            <Text style={textStyle}>{t('projectAdmin.unassigned')}</Text>
          )
        }
      >
        <Text style={textStyle}>{reviewTimeAgo(entry.reviewedAt, t, now)}</Text>
      </CardLine>
      <TaskMetaRow entry={entry} />
      <Quote
        isWarning
        label={[t('projectAdmin.reviewNote'), entry.reviewedBy?.name].filter(Boolean).join(' · ')}
        text={entry.reviewNote}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.7 },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  text: { fontFamily: fonts.regular, fontSize: 12.5, lineHeight: 17 },
});
