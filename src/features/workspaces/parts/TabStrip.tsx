import { useEffect, useRef, useState } from 'react';
import { Pressable, type ScrollViewInstance, StyleSheet, Text } from 'react-native';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { SidewaysScroll } from '@/ui/widgets/SidewaysScroll';

type Props<Key extends string> = {
  /** `count` is how many entries the tab holds. */
  tabs: readonly { key: Key; label: string; count: number }[];
  shown: Key;
  onChoose: (key: Key) => void;
};

/** The tabs of a page. If they are too wide for the screen, the shown one scrolls into view. */
export function TabStrip<Key extends string>({ tabs, shown, onChoose }: Props<Key>) {
  const { colors } = useAppTheme();
  const strip = useRef<ScrollViewInstance>(null);
  const [room, setRoom] = useState(0);
  const [length, setLength] = useState(0);
  const part = tabs.findIndex(({ key }) => key === shown) / (tabs.length - 1);
  useEffect(() => strip.current?.scrollTo({ x: Math.max(0, length - room) * part }), [length, room, part]);
  return (
    <SidewaysScroll
      ref={strip}
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      onContentSizeChange={setLength}
      accessibilityRole="tablist"
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.strip}
      contentContainerStyle={styles.tabs}
    >
      {tabs.map(({ key, label, count }) => {
        const isShown = key === shown;
        return (
          <Pressable
            key={key}
            accessibilityRole="tab"
            aria-selected={isShown}
            onPress={() => onChoose(key)}
            style={[styles.tab, { backgroundColor: isShown ? colors.selected : 'transparent' }]}
          >
            <Text style={[styles.label, { color: isShown ? colors.text : colors.muted }]}>
              {count > 0 ? `${label} (${count})` : label}
            </Text>
          </Pressable>
        );
      })}
    </SidewaysScroll>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  tabs: { gap: spacing.xs, paddingHorizontal: spacing.md, paddingVertical: spacing.sm },
  tab: { minHeight: 38, justifyContent: 'center', paddingHorizontal: spacing.md, borderRadius: radius.md },
  label: { fontFamily: fonts.semibold, fontSize: 13 },
});
