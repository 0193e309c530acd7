import { Pressable, ScrollView, StyleSheet, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useRowsAhead } from '../hooks/useRowsAhead';
import { Sheet, SheetHeader } from '../sheet';
import { fonts, radius, spacing, useAppTheme } from '../theme';
import { sheetLook } from './look';
import { OptionRow, type OptionSheetOption } from './OptionRow';

type Props<T> = {
  visible: boolean;
  title: string;
  options?: readonly OptionSheetOption<T>[];
  selected?: T;
  /** Called with the pressed value; `onClose` follows. */
  onSelect: (value: T) => void;
  onClose: () => void;
};

/** The bottom sheet in which one value out of a short list is picked. The caller hides it. */
export function OptionModal<T = string>(props: Props<T>) {
  const { visible, title, options = [], selected, onSelect, onClose } = props;
  const { colors, isDark } = useAppTheme();
  const look = sheetLook(isDark);
  const { bottom } = useSafeAreaInsets();
  const { drawn, ...scrolling } = useRowsAhead();
  return (
    <Sheet
      visible={visible}
      animation="none"
      rises
      maxHeight={0.9}
      handle={look.handle}
      backdrop={look.backdrop}
      style={{ paddingHorizontal: spacing.md, paddingBottom: Math.max(bottom, spacing.sm) }}
      onClose={onClose}
    >
      <SheetHeader
        title={title}
        titleStyle={styles.title}
        closeLabel="Paneli kapat"
        closeColor={look.row}
        roundClose
        style={styles.header}
      />
      <ScrollView {...scrolling} style={styles.list} showsVerticalScrollIndicator={false}>
        {options.slice(0, drawn).map((option) => (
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
    </Sheet>
  );
}

const styles = StyleSheet.create({
  header: { alignItems: 'center', paddingTop: spacing.md, paddingBottom: spacing.lg, paddingHorizontal: 0 },
  title: { minHeight: 32, lineHeight: 32, letterSpacing: -0.2 },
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
