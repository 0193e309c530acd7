/*
 * Sums up where the work stands: a coloured badge for its review state, then the note that belongs
 * to that state. The badge takes its icon and colour from `reviewStateMeta`, and `Note` draws the
 * text below it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { reviewStateMeta } from '../display/state-look';
import type { ReviewedWork } from './offered';

/** The review state of the work, with the note of a submission or a change request. */
export function ReviewFacts({ work }: { work: ReviewedWork }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { reviewState, revisionCount } = work;
  // Can be missing, in which case the badge is left out. The notes below don't depend on it.
  const look = reviewStateMeta(reviewState, colors);
  // Appending `1F` to a six-digit hex colour sets its opacity to 31/255, about 12%, so the look's
  // colour has to be in that form. The `!!` keeps a count of 0 from being rendered as a bare
  // number, which React Native doesn't allow outside a `Text`. The two notes exclude each other,
  // and states other than these two show neither, even if the work still carries an old note.
  return (
    <>
      {look && reviewState && (
        <View style={[styles.state, { backgroundColor: `${look.color}1F` }]}>
          <Ionicons name={look.icon} size={18} color={look.color} />
          <Text style={[styles.stateText, { color: look.color }]}>
            {t(`taskReview.state.${reviewState}`)}
          </Text>
          {!!revisionCount && (
            <Text style={[styles.count, { color: colors.muted }]}>
              {t('projectAdmin.revisionCount', { count: revisionCount })}
            </Text>
          )}
        </View>
      )}
      {reviewState === 'changes_requested' && (
        <Note label={t('projectAdmin.reviewNote')} text={work.reviewNote} borderColor={colors.danger} />
      )}
      {reviewState === 'pending' && (
        <Note
          label={t('projectAdmin.submissionNote')}
          text={work.reviewSubmissionNote}
          borderColor={colors.border}
        />
      )}
    </>
  );
}

type NoteProps = { label: string; text?: string | null; borderColor: string };

function Note({ label, text, borderColor }: NoteProps) {
  const { colors } = useAppTheme();
  // Covers null, undefined and an empty text, so callers can pass the field of the work without a
  // check.
  if (!text) return null;
  return (
    <View style={[styles.note, { borderColor, backgroundColor: colors.bg }]}>
      <Text style={[styles.label, { color: colors.muted }]}>{label}</Text>
      <Text style={[styles.text, { color: colors.text }]}>{text}</Text>
    </View>
  );
}

/**
 * `stateText` takes the free width, which pushes the revision count to the right edge of the
 * badge.
 */
const styles = StyleSheet.create({
  state: {
    minHeight: 42,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderRadius: radius.md,
  },
  stateText: { flex: 1, fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  count: { fontFamily: fonts.medium, fontSize: 12.5, lineHeight: 17 },
  note: { padding: spacing.md, gap: spacing.xs, borderWidth: 1, borderRadius: radius.lg },
  label: { fontFamily: fonts.semibold, fontSize: 12, lineHeight: 16 },
  text: { fontFamily: fonts.regular, fontSize: 15, lineHeight: 21 },
});
