import { type ReactNode, useEffect } from 'react';
import { Dimensions, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Ionicons } from '../icons';
import { Modal, sheetShape } from '../modal';
import { fonts, radius, spacing, useAppTheme } from '../theme';
import { sheetLook } from './look';
import { OptionRow, type OptionSheetOption } from './OptionRow';

type Props<T> = {
  visible: boolean;
  title: string;
  options?: readonly OptionSheetOption<T>[];
  /** The current value. */
  selected?: T;
  /** Called with the pressed value; `onClose` follows. */
  onSelect: (value: T) => void;
  onClose: () => void;
};

/** The bottom sheet in which one value out of a short list is picked. The caller hides it. */
export function OptionModal<T = string>({ visible, onClose, ...sheet }: Props<T>) {
  return (
    <Modal visible={visible} animationType="none" onRequestClose={onClose}>
      <Sheet {...sheet} onClose={onClose} />
    </Modal>
  );
}

function Sheet<T>({ title, options = [], selected, onSelect, onClose }: Omit<Props<T>, 'visible'>) {
  const { colors, isDark } = useAppTheme();
  const look = sheetLook(isDark);
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.backdrop, { backgroundColor: look.backdrop }]}>
      <Pressable style={StyleSheet.absoluteFill} onPress={onClose} accessible={false} focusable={false} />
      <SlideIn style={{ backgroundColor: colors.surface, paddingBottom: Math.max(bottom, spacing.sm) }}>
        <View style={[styles.handle, { backgroundColor: look.handle }]} />
        <View style={styles.header}>
          <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
            {title}
          </Text>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Paneli kapat"
            hitSlop={8}
            onPress={onClose}
            style={[styles.close, { backgroundColor: look.row }]}
          >
            <Ionicons name="close" size={19} color={colors.text} />
          </Pressable>
        </View>
        <ScrollView style={styles.list} showsVerticalScrollIndicator={false}>
          {options.map((option) => (
            <OptionRow
              key={String(option.value)}
              option={option}
              isSelected={option.value === selected}
              onPress={() => {
                onSelect(option.value);
                onClose();
              }}
            />
          ))}
        </ScrollView>
        <Pressable
          accessibilityRole="button"
          onPress={onClose}
          style={[styles.cancel, { backgroundColor: look.row }]}
        >
          <Text style={[styles.cancelLabel, { color: colors.muted }]}>İptal</Text>
        </Pressable>
      </SlideIn>
    </View>
  );
}

/** Comes up from below the screen at each opening. */
function SlideIn({ style, children }: { style: object; children: ReactNode }) {
  const offset = useSharedValue(Dimensions.get('screen').height);
  useEffect(() => offset.set(withTiming(0, { duration: 250 })), [offset]);
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  return (
    <Animated.View accessibilityViewIsModal style={[styles.sheet, style, sliding]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    ...sheetShape,
    maxHeight: '90%',
    paddingTop: spacing.sm,
    paddingHorizontal: spacing.md,
  },
  handle: { width: 36, height: 4, marginBottom: spacing.md, borderRadius: 2, alignSelf: 'center' },
  header: { marginBottom: spacing.lg, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  title: {
    flex: 1,
    minHeight: 32,
    fontFamily: fonts.bold,
    fontSize: 18,
    lineHeight: 32,
    letterSpacing: -0.2,
  },
  close: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  list: { flexGrow: 0, flexShrink: 1 },
  cancel: {
    minHeight: 50,
    marginTop: spacing.sm,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.lg,
  },
  cancelLabel: { fontFamily: fonts.bold, fontSize: 15 },
});
