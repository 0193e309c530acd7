import { useEffect } from 'react';
import { Pressable, ScrollView, Text, View } from 'react-native';
import Animated, {
  Easing,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { Ionicons } from '@/ui/icons';
import { FittedText } from '@/ui/widgets';
import { useHomeLook } from '../look/HomeLook';
import { columnPlace, rowOriginY, SUBMENU_MAX_ROWS } from './arc';
import type { SubmenuEntry } from './entries';

const COMING = { duration: 220, easing: Easing.out(Easing.cubic) };

type Props<Entry> = {
  items: readonly Entry[];
  /** The index of the menu entry above which the column opens, and the number of entries on the arc. */
  anchorIndex: number;
  anchorCount: number;
  bottomInset: number;
  onSelect: (entry: Entry) => void;
};

/** The column of choices that opens above an entry of the menu. */
export function RadialSubmenu<Entry extends SubmenuEntry>(props: Props<Entry>) {
  const { items, anchorIndex, anchorCount, bottomInset, onSelect } = props;
  const { palette, styles } = useHomeLook();
  const { right, bottom, originX } = columnPlace(anchorIndex, anchorCount);
  const tones = palette.submenuTones;
  const rows = items.map((item, index) => (
    <SubmenuRow
      key={item.key}
      order={items.length - 1 - index}
      originX={originX}
      item={item}
      tone={tones[index % tones.length] as Tone}
      onPress={() => onSelect(item)}
    />
  ));
  return (
    <View style={[styles.submenu, { right, bottom: bottom + bottomInset }]}>
      {items.length > SUBMENU_MAX_ROWS ? (
        <ScrollView
          bounces={false}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.submenuList}
        >
          {rows}
        </ScrollView>
      ) : (
        <View style={styles.submenuList}>{rows}</View>
      )}
    </View>
  );
}

type Tone = { row: string; icon: string };
type RowProps = {
  /** 0 for the lowest row. */
  order: number;
  originX: number;
  item: SubmenuEntry;
  tone: Tone;
  onPress: () => void;
};

function SubmenuRow({ order, originX, item, tone, onPress }: RowProps) {
  const { palette, styles } = useHomeLook();
  const progress = useSharedValue(0);
  useEffect(() => progress.set(withDelay(30 * order, withTiming(1, COMING))), [order, progress]);
  const originY = rowOriginY(order);
  // A single word is hard to guess once it is cut.
  const Label = item.label.includes(' ') ? Text : FittedText;
  const flying = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [
      { translateX: (1 - progress.get()) * originX },
      { translateY: (1 - progress.get()) * originY },
      { scale: 0.4 + 0.6 * progress.get() },
    ],
  }));
  return (
    <Animated.View exiting={FadeOut.duration(120)}>
      <Animated.View style={flying}>
        <Pressable
          accessibilityRole="button"
          onPress={onPress}
          style={({ pressed }) => [
            styles.submenuRow,
            { backgroundColor: tone.row },
            pressed && styles.radialIconPressed,
          ]}
        >
          <View style={[styles.submenuIcon, { backgroundColor: tone.icon }]}>
            <Ionicons name={item.icon} size={19} color={palette.text} />
          </View>
          <Label numberOfLines={1} style={styles.submenuText}>
            {item.label}
          </Label>
          <Ionicons name="chevron-forward" size={18} color={palette.muted} style={styles.submenuArrow} />
        </Pressable>
      </Animated.View>
    </Animated.View>
  );
}
