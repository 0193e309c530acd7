import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { SlideInLeft, SlideInRight, SlideOutLeft, SlideOutRight } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { dayKey } from '@/ui/calendar-days';
import { radius, spacing, useAppTheme } from '@/ui/theme';
import { MonthGrid, type MonthGridProps } from './MonthGrid';
import { MonthRow } from './MonthRow';
import { MonthYearPicker } from './MonthYearPicker';
import { changeMonth, goToDay, type MonthState } from './month-state';
import { TypeLegend } from './TypeLegend';

type Props = Pick<MonthGridProps, 'tasks' | 'entries' | 'today'> & {
  state: MonthState;
  onChange: (change: (old: MonthState) => MonthState) => void;
  onToday: () => void;
};

const SLIDE_MS = 140;
const SWIPE = 50;
/** This far up or down, a finger scrolls the page. With more, a scroll that strays would change the month. */
const SCROLLS_FROM = 12;

/** A month with a ring around each day on which something begins or ends. */
export function MonthCard({ state, onChange, onToday, ...days }: Props) {
  const { colors } = useAppTheme();
  const [isPicking, setIsPicking] = useState(false);
  const { month, selected, direction } = state;
  // Changes one render after `month`: the old month must know the new `direction` before it slides out.
  const [shownMonth, setShownMonth] = useState(month);
  useEffect(() => setShownMonth(month), [month]);

  const move = (step: 1 | -1) => onChange((old) => changeMonth(old, step));
  const show = (day: Date) => onChange((old) => goToDay(old, day));
  const swipe = Gesture.Pan()
    .activeOffsetX([-8, 8])
    .failOffsetY([-SCROLLS_FROM, SCROLLS_FROM])
    .onEnd(({ translationX }) => {
      if (translationX <= -SWIPE) scheduleOnRN(move, 1);
      if (translationX >= SWIPE) scheduleOnRN(move, -1);
    });

  return (
    <View style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <MonthRow month={month} onChange={move} onPick={() => setIsPicking(true)} onToday={onToday} />
      <TypeLegend />
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <View style={styles.clip}>
          <Animated.View
            key={dayKey(shownMonth)}
            entering={(direction === 1 ? SlideInRight : SlideInLeft).duration(SLIDE_MS)}
            exiting={(direction === 1 ? SlideOutLeft : SlideOutRight).duration(SLIDE_MS)}
          >
            <MonthGrid {...days} month={shownMonth} selected={selected} onSelect={show} />
          </Animated.View>
        </View>
      </GestureDetector>
      <MonthYearPicker
        visible={isPicking}
        visibleMonth={month}
        onClose={() => setIsPicking(false)}
        onSelect={(day) => {
          setIsPicking(false);
          show(day);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    paddingVertical: spacing.md,
    paddingHorizontal: 10,
    gap: spacing.md,
    borderWidth: 1,
    borderRadius: radius.xl,
  },
  clip: { overflow: 'hidden' },
});
