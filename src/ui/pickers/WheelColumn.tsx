import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, type ScrollViewInstance, Text, View } from 'react-native';
import { normalizeLanguage, upperIn } from '@/i18n';
import { after } from '@/platform/clock';
import { type IconName, Ionicons } from '@/ui/icons';
import type { ColorPalette } from '@/ui/theme';
import type { PickerStyles } from './picker-styles';
import { WheelItem } from './WheelItem';
import { createWheel, offsetOf, stepped } from './wheel';
import { wheelSnap } from './wheel-snap';

type Props = {
  label: string;
  value: number;
  /** How many values the wheel has, from 0 on. */
  size: number;
  onChange: (value: number) => void;
  colors: ColorPalette;
  styles: PickerStyles;
  increaseLabel: string;
  decreaseLabel: string;
};

export function WheelColumn(props: Props) {
  const { label, value, size, onChange, colors, styles, increaseLabel, decreaseLabel } = props;
  const { i18n } = useTranslation();
  const list = useRef<ScrollViewInstance>(null);
  const [wheel] = useState(() => createWheel(size, value));
  const [start] = useState(value);

  // The list can only move once it has been laid out.
  useEffect(
    () =>
      after(0, () => {
        wheel.jump(start);
        list.current?.scrollTo({ y: offsetOf(start), animated: false });
      }),
    [wheel, start],
  );

  useEffect(() => {
    if (wheel.shows(value)) return;
    wheel.jump(value);
    list.current?.scrollTo({ y: offsetOf(value), animated: false });
  }, [wheel, value]);

  const follow = (offset: number) => {
    const next = wheel.follow(offset);
    if (next !== null) onChange(next);
  };

  const stepper = (icon: IconName, by: 1 | -1, stepLabel: string) => (
    <Pressable
      style={styles.stepButton}
      hitSlop={10}
      onPress={() => onChange(stepped(value, by, size))}
      accessibilityRole="button"
      accessibilityLabel={stepLabel}
    >
      <Ionicons name={icon} size={24} color={colors.primary} />
    </Pressable>
  );

  return (
    <View style={styles.timeColumn}>
      <Text
        role="status"
        accessibilityLiveRegion="polite"
        accessibilityLabel={`${label}: ${value}`}
        style={styles.timeLabel}
      >
        {upperIn(normalizeLanguage(i18n.language), label)}
      </Text>
      {stepper('chevron-up', 1, increaseLabel)}
      {/* Screen readers scroll to what they read, which would choose it. The buttons do the same. */}
      <View aria-hidden style={styles.wheel}>
        <View style={styles.wheelBand}>
          <View style={styles.wheelBandFill} />
        </View>
        <ScrollView
          {...wheelSnap(size)}
          ref={list}
          contentContainerStyle={styles.wheelRows}
          focusable={false}
          bounces={false}
          overScrollMode="never"
          showsVerticalScrollIndicator={false}
          nestedScrollEnabled
          scrollEventThrottle={16}
          onScrollBeginDrag={wheel.grab}
          onScroll={(event) => follow(event.nativeEvent.contentOffset.y)}
        >
          {Array.from({ length: size }, (_, row) => (
            <WheelItem key={String(row)} value={row} selected={row === value} styles={styles} />
          ))}
        </ScrollView>
      </View>
      {stepper('chevron-down', -1, decreaseLabel)}
    </View>
  );
}
