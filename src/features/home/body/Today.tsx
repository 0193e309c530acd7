import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import Animated, { FadeIn, FadeInDown, FadeOut, LinearTransition } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { Ionicons } from '@/ui/icons';
import { timeLabel } from '../content/times';
import { useHomeLook } from '../look/HomeLook';
import { RowSkeleton } from '../parts/RowSkeleton';
import { SectionTitle } from '../parts/SectionTitle';
import { StatusLine } from '../parts/StatusLine';
import { UnknownDay } from '../parts/UnknownDay';
import { NowLine } from '../rows/NowLine';
import { itemKey, type TimelineItem } from '../sections/home-sections';
import type { Home } from '../useHome';
import { PlainRow, SwipedRow } from './TimelineRows';

const rowKey = (item: TimelineItem) => `${item._type}-${itemKey(item)}`;

export function Today({ home }: { home: Home }) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const { isLoading, leftCount, areRemindersKnown } = home;
  return (
    <Animated.View
      entering={FadeInDown.duration(500).delay(160)}
      layout={LinearTransition}
      style={styles.section}
    >
      <View style={styles.sectionHeader}>
        <SectionTitle icon="today-outline" color={palette.accent} tint={palette.accentTint}>
          {t('home.today.title')}
        </SectionTitle>
        {!isLoading && (leftCount > 0 || areRemindersKnown) && (
          <Text style={styles.sectionMeta}>
            {leftCount > 0 ? t('home.today.left', { count: leftCount }) : t('home.today.allDone')}
          </Text>
        )}
      </View>
      <View style={styles.list}>
        {isLoading ? <RowSkeleton count={3} /> : <Timeline home={home} />}
        <Completed home={home} />
      </View>
    </Animated.View>
  );
}

/** The open items, with a line that marks the current time. */
function Timeline({ home }: { home: Home }) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  const { timeline, nowIndex, now, totalCount } = home.sections;
  if (timeline.length === 0) {
    if (!home.areRemindersKnown) return <UnknownDay home={home} />;
    return (
      <StatusLine icon="checkmark">
        {t(totalCount > 0 ? 'home.today.finished' : 'home.today.empty')}
      </StatusLine>
    );
  }
  const present = <NowLine time={timeLabel(now, home.language)} />;
  return (
    <>
      {timeline.map((item, index) => (
        <Animated.View
          key={rowKey(item)}
          entering={FadeIn.duration(300)}
          exiting={FadeOut.duration(250)}
          layout={LinearTransition}
        >
          {index === nowIndex ? present : index > 0 && <View style={styles.rowDivider} />}
          <RecordBoundary
            record={item}
            draw={() => <SwipedRow item={item} home={home} isFirst={index === 0} />}
          />
        </Animated.View>
      ))}
      {nowIndex === -1 && present}
      {!home.areRemindersKnown && <UnknownDay home={home} hasRows />}
    </>
  );
}

/** Today's completed items, collapsed behind their number. */
function Completed({ home }: { home: Home }) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const [isExpanded, setIsExpanded] = useState(false);
  const { completed } = home.sections;
  if (completed.length === 0) return null;
  return (
    <>
      <Pressable
        accessibilityRole="button"
        aria-expanded={isExpanded}
        onPress={() => setIsExpanded(!isExpanded)}
        style={styles.more}
      >
        <Ionicons name={isExpanded ? 'chevron-up' : 'chevron-down'} size={14} color={palette.muted} />
        <Text style={styles.moreText}>{t('home.today.completed', { count: completed.length })}</Text>
      </Pressable>
      {isExpanded &&
        completed.map((item) => (
          <Animated.View key={rowKey(item)} entering={FadeIn.duration(300)}>
            <RecordBoundary record={item} draw={() => <PlainRow item={item} home={home} />} />
          </Animated.View>
        ))}
    </>
  );
}
