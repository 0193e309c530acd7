import { useEffect, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import Animated, { FadeIn, FadeInDown, LinearTransition } from 'react-native-reanimated';
import { upperIn, useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { Ionicons } from '@/ui/icons';
import { KelpoResting } from '@/ui/mascot';
import { longDate } from '../content/times';
import { useHomeLook } from '../look/HomeLook';
import { SectionTitle } from '../parts/SectionTitle';
import { UnknownDay } from '../parts/UnknownDay';
import { LockedProject } from '../rows/LockedProject';
import { ScopeDot } from '../rows/ScopeDot';
import { SwipeTaskRow } from '../rows/SwipeTaskRow';
import { UpcomingItem } from '../rows/UpcomingItem';
import { itemKey, type TimelineItem, type UpcomingDay } from '../sections/home-sections';
import type { Home } from '../useHome';
import { DayStrip } from './DayStrip';

/** So many rows fill the screen. They are shown first, and the others follow in steps of as many. */
const STEP = 16;

/** The next seven days, one at a time. */
export function Upcoming({ home }: { home: Home }) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const [selectedDay, setSelectedDay] = useState(0);
  const { days } = home.sections;
  const day = days[selectedDay] as UpcomingDay;
  const date = longDate(day.date, home.language);
  const title =
    selectedDay === 0
      ? `${t('home.upcoming.tomorrow')}, ${date}`
      : upperIn(home.language, date.slice(0, 1)) + date.slice(1);
  const isEmpty = day.items.length === 0;
  const isKnown = !home.isLoading && home.areRemindersKnown;
  return (
    <Animated.View
      entering={FadeInDown.duration(500).delay(210)}
      layout={LinearTransition}
      style={styles.section}
    >
      <View style={styles.sectionHeader}>
        <SectionTitle icon="calendar-outline" color={palette.warn} tint={palette.warnSoft}>
          {t('home.upcoming.title')}
        </SectionTitle>
        <Pressable
          accessibilityRole="link"
          onPress={() => home.openPath('/calendar')}
          style={styles.linkButton}
        >
          <Text style={styles.linkText}>{t('home.upcoming.calendar')}</Text>
          <Ionicons name="arrow-forward" size={13} color={palette.accent} />
        </Pressable>
      </View>
      <DayStrip days={days} language={home.language} selected={selectedDay} onSelect={setSelectedDay} />
      <View style={styles.dayCard}>
        {isEmpty && isKnown ? (
          <EmptyDay key={selectedDay} title={title} />
        ) : (
          <>
            <Text style={styles.dayTitle}>{title}</Text>
            <DayRows key={selectedDay} items={day.items} home={home} />
            {!isKnown && <UnknownDay home={home} hasRows={!isEmpty} compact />}
          </>
        )}
      </View>
    </Animated.View>
  );
}

function DayRows({ items, home }: { items: readonly TimelineItem[]; home: Home }) {
  const { styles } = useHomeLook();
  const [drawn, setDrawn] = useState(STEP);
  const isWhole = drawn >= items.length;
  useEffect(() => {
    if (isWhole) return;
    const frame = requestAnimationFrame(() => setDrawn(drawn + STEP));
    return () => cancelAnimationFrame(frame);
  }, [drawn, isWhole]);
  return items.map((item, index) =>
    index < drawn ? (
      <Animated.View key={itemKey(item)} entering={FadeInDown.duration(350).delay(50 * index)}>
        <RecordBoundary record={item} draw={() => <DayRow item={item} home={home} />} />
      </Animated.View>
    ) : (
      // Keeps the row's place: the page would jump with each step.
      <View key={itemKey(item)} style={styles.dayItem} />
    ),
  );
}

function DayRow({ item, home }: { item: TimelineItem; home: Home }) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  const scope = home.scopeOf(item);
  const onOpen = () => home.openItem(item);
  if (item._type === 'locked') {
    return (
      <LockedProject item={item} style={styles.dayItem} mark={<ScopeDot scope={scope} />} onOpen={onOpen} />
    );
  }
  const canSwipe = item._type === 'task' && home.mayChange(item);
  const row = (
    <UpcomingItem item={item} scope={scope} language={home.language} swipeable={canSwipe} onOpen={onOpen} />
  );
  if (!canSwipe) return row;
  return (
    <View style={styles.daySwipe}>
      <SwipeTaskRow
        onComplete={() => home.requestTaskToggle(item)}
        onSnooze={() => home.postponeByDay(item)}
        snoozeLabel={t('home.upcoming.snooze')}
      >
        {row}
      </SwipeTaskRow>
    </View>
  );
}

function EmptyDay({ title }: { title: string }) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  return (
    <Animated.View entering={FadeIn.duration(350)} style={styles.dayEmpty}>
      <View style={styles.dayEmptyCopy}>
        <Text style={styles.dayTitle}>{title}</Text>
        <View style={styles.dayEmptyMessage}>
          <Text style={styles.dayEmptyTitle}>{t('home.upcoming.emptyDayTitle')}</Text>
          <Text style={styles.dayEmptySubtitle}>{t('home.upcoming.emptyDaySubtitle')}</Text>
        </View>
      </View>
      <KelpoResting paperColor={palette.ghost} lineColor={palette.accent} />
    </Animated.View>
  );
}
