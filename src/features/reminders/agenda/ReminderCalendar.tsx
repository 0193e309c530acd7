import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { FadeIn, LinearTransition, SlideInLeft, SlideInRight } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { dayKey, isSameDay, isSameMonth, monthGrid, weekDays } from '@/ui/calendar-days';
import { radius, useAppTheme } from '@/ui/theme';
import { CalendarHeader } from './CalendarHeader';
import { DayCell } from './DayCell';
import type { ReminderDayMarker } from './entries';
import { modeOf, type Period } from './period';
import { WeekdayLabels } from './WeekdayLabels';

type Props = {
  period: Period;
  today: Date;
  markers: Map<string, ReminderDayMarker>;
  onSelectDate: (day: Date) => void;
  onNavigate: (step: 1 | -1) => void;
  onToggleMode: () => void;
  onToday: () => void;
};

const MOVE_MS = 220;
const SWIPE = 50;

/** A week or a month, with a dot under each day that has reminders. */
export function ReminderCalendar({ period, today, markers, onSelectDate, onNavigate, ...header }: Props) {
  const { colors } = useAppTheme();
  const { anchor, selected, direction } = period;
  const mode = modeOf(period);
  const days = mode === 'week' ? weekDays(anchor) : monthGrid(anchor);
  const swipe = Gesture.Pan()
    .activeOffsetX([-12, 12])
    .failOffsetY([-24, 24])
    .onEnd(({ translationX }) => {
      if (translationX <= -SWIPE) scheduleOnRN(onNavigate, 1);
      if (translationX >= SWIPE) scheduleOnRN(onNavigate, -1);
    });
  const entering = direction === 1 ? SlideInRight : direction === -1 ? SlideInLeft : FadeIn;

  return (
    <Animated.View
      layout={LinearTransition.duration(MOVE_MS)}
      style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border }]}
    >
      <CalendarHeader period={period} today={today} onNavigate={onNavigate} {...header} />
      <WeekdayLabels />
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <View style={styles.clip}>
          <Animated.View
            key={`${mode} ${dayKey(days[0] as Date)}`}
            entering={entering.duration(MOVE_MS)}
            style={styles.grid}
          >
            {days.map((day) => (
              <DayCell
                key={dayKey(day)}
                day={day}
                marker={markers.get(dayKey(day))}
                isSelected={isSameDay(day, selected)}
                isToday={isSameDay(day, today)}
                isOutside={mode === 'month' && !isSameMonth(day, anchor)}
                height={mode === 'week' ? 52 : 46}
                onPress={onSelectDate}
              />
            ))}
          </Animated.View>
        </View>
      </GestureDetector>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 12, borderWidth: 1, borderRadius: radius.xl, overflow: 'hidden' },
  clip: { overflow: 'hidden' },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
});
