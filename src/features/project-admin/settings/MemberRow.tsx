/*
 * Sums up one member: name and avatar, a line of facts, four counters and a bar for the first-try
 * rate. The member's numbers are shown as they come; what is decided here is which facts and parts
 * appear and in which colour. The parts below the head are split into small components that read
 * the theme and the texts themselves.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ProjectReviewMember } from '@/data/api';
import { reviewTimeAgo } from '@/features/review';
import { useTranslation } from '@/i18n';
import { useNow } from '@/ui/hooks/useNow';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { FittedText, UserAvatar } from '@/ui/widgets';
import { personName } from '../rules/entries';
import { Bar } from './Bar';
import { rateColor } from './tones';

/** How one person's work in this project stands. */
export function MemberRow({ member }: { member: ProjectReviewMember }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const now = useNow(member);
  // The rate is tested by its type further down, so a rate of 0 still gets a bar, while null or a
  // missing one gets none.
  const { person, changesRequested, firstTryRate } = member;
  // The member's own last activity goes first; the person's lastSeenAt is used only if that is
  // missing or empty.
  const seenAt = member.lastActivityAt || person.lastSeenAt;
  // A fact that does not apply is a falsy value and is filtered out, so the dot stands only
  // between two texts. With 2 changes requested and no time the line has one text and no dot; with
  // neither, the line is not drawn.
  const facts = [
    changesRequested > 0 && t('projectAdmin.members.inRevision', { count: changesRequested }),
    seenAt && t('projectAdmin.members.lastActivity', { time: reviewTimeAgo(seenAt, t, now) }),
  ].filter(Boolean);
  return (
    <View style={styles.member}>
      <View style={styles.head}>
        <UserAvatar user={person} size={32} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
            {personName(person)}
          </Text>
          {facts.length > 0 && (
            <Text numberOfLines={1} style={[styles.small, { color: colors.muted }]}>
              {facts.join(' · ')}
            </Text>
          )}
        </View>
      </View>
      <View style={styles.tiles}>
        <Tile label="open" value={member.open} color={colors.text} />
        <Tile label="overdue" value={member.overdue} color={colors.danger} />
        <Tile label="pending" value={member.pending} color={colors.warning} />
        <Tile label="completedWeek" value={member.completedThisWeek} color={colors.success} />
      </View>
      {typeof firstTryRate === 'number' && <FirstTry rate={firstTryRate} />}
    </View>
  );
}

/**
 * Each label is also the last part of a translation key under projectAdmin.members, so another
 * label needs a text there.
 */
type TileProps = { label: 'open' | 'overdue' | 'pending' | 'completedWeek'; value: number; color: string };

/** A number with its label, coloured if it is above 0. */
function Tile({ label, value, color }: TileProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={[styles.tile, { backgroundColor: colors.surfaceSoft }]}>
      <Text style={[styles.number, { color: value > 0 ? color : colors.text }]}>{value}</Text>
      <FittedText minimumFontScale={0.7} style={[styles.tileLabel, { color: colors.muted }]}>
        {t(`projectAdmin.members.${label}`)}
      </FittedText>
    </View>
  );
}

/**
 * The rate serves as the bar's width in percent and as the number beside it: 75 fills three
 * quarters of the track and reads %75. Both take the one colour that rateColor picks, so they
 * cannot differ.
 */
function FirstTry({ rate }: { rate: number }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const color = rateColor(rate, colors);
  return (
    <View style={styles.firstTry}>
      <Text style={[styles.small, { color: colors.muted }]}>{t('projectAdmin.members.firstTryLabel')}</Text>
      <Bar percent={rate} color={color} />
      <Text style={[styles.rate, { color }]}>%{rate}</Text>
    </View>
  );
}

/**
 * The name block takes the width that the avatar leaves, which is what lets a long name be cut to
 * one line. The tiles share their row equally, whatever numbers they hold.
 */
const styles = StyleSheet.create({
  member: { paddingVertical: spacing.md, gap: spacing.sm },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1 },
  name: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  small: { flexShrink: 1, fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
  tiles: { flexDirection: 'row', gap: 6 },
  tile: { flex: 1, paddingVertical: 6, paddingHorizontal: 3, alignItems: 'center', borderRadius: 10 },
  number: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 20 },
  tileLabel: { textAlign: 'center', fontFamily: fonts.medium, fontSize: 11, lineHeight: 14 },
  firstTry: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  rate: { fontFamily: fonts.bold, fontSize: 12, lineHeight: 16 },
});
