import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type IconName, Ionicons } from '@/ui/icons';
import { Modal, Outside } from '@/ui/modal';
import { type ColorPalette, fonts, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';

type MenuRow = {
  key: string;
  label: string;
  icon: IconName;
  selected: boolean;
  /** Which of the three colour styles the row has. By default they alternate. */
  look?: number;
  onPress: () => void;
};

type Props = {
  visible: boolean;
  left: number;
  width: number;
  maxHeight?: number;
  /** How far the menu is above the safe area. */
  bottom: number;
  rows: MenuRow[];
  rowWidth: number;
  /** The selected row ends with a tick in place of the arrow. */
  ticksSelected?: boolean;
  closeLabel: string;
  onClose: () => void;
};

/** A column of large rows just above the bar. The screen behind it isn't dimmed. */
export function FloatingMenu(props: Props) {
  const { visible, left, width, maxHeight = 360, bottom, rows, closeLabel, onClose, ...look } = props;
  const insets = useSafeAreaInsets();
  return (
    <Modal visible={visible} animationType="fade" onRequestClose={onClose}>
      <View style={styles.layer}>
        <Outside label={closeLabel} onPress={onClose} />
        <ScrollView
          accessibilityRole="menu"
          bounces={false}
          showsVerticalScrollIndicator={false}
          style={[styles.menu, { left, width, maxHeight, bottom: insets.bottom + bottom }]}
          contentContainerStyle={styles.rows}
        >
          {rows.map((row, place) => (
            <Row {...row} key={row.key} place={row.look ?? place} onClose={onClose} {...look} />
          ))}
        </ScrollView>
      </View>
    </Modal>
  );
}

type RowProps = MenuRow & Pick<Props, 'rowWidth' | 'ticksSelected' | 'onClose'> & { place: number };

function Row({ label, icon, selected, onPress, place, rowWidth, ticksSelected, onClose }: RowProps) {
  const { colors } = useAppTheme();
  const [background, boxBackground] = rowLook(place, colors);
  const isTicked = selected && ticksSelected;
  return (
    <Pressable
      accessibilityRole="menuitem"
      accessibilityLabel={label}
      aria-selected={selected}
      onPress={() => {
        onClose();
        onPress();
      }}
      style={({ pressed }) => [
        styles.row,
        { width: rowWidth, backgroundColor: background, borderColor: colors.border },
        selected && { borderWidth: 1.5, borderColor: colors.primary },
        pressed && styles.pressed,
      ]}
    >
      <View style={[styles.iconBox, { backgroundColor: boxBackground }]}>
        <Ionicons name={icon} size={19} color={colors.text} />
      </View>
      <FittedText
        // On one line, a phone would shrink the name of a workspace until nobody can read it.
        numberOfLines={label.includes(' ') ? 2 : 1}
        style={[styles.label, { color: isTicked ? colors.primary : colors.text }]}
      >
        {label}
      </FittedText>
      <Ionicons
        name={isTicked ? 'checkmark' : 'chevron-forward'}
        size={20}
        color={isTicked ? colors.primary : colors.muted}
        style={styles.mark}
      />
    </Pressable>
  );
}

const rowLook = (place: number, colors: ColorPalette) =>
  [
    [colors.surface, colors.primarySurface],
    [colors.surfaceSoft, colors.selected],
    [colors.selectedSoft, colors.complementaryPastel],
  ][place % 3]!;

const styles = StyleSheet.create({
  layer: { flex: 1 },
  menu: { position: 'absolute' },
  rows: { gap: spacing.sm },
  row: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: 6,
    borderRadius: 14,
    borderWidth: 1,
    shadowColor: '#000',
    shadowOffset: { width: 0, height: 3 },
    shadowOpacity: 0.1,
    shadowRadius: 6,
    elevation: 3,
  },
  pressed: { opacity: 0.75 },
  iconBox: { width: 32, height: 32, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  // The arrow and the tick have blank edges. Without these margins they would take room from long labels.
  mark: { marginLeft: -6, marginRight: -4 },
  label: { flex: 1, fontFamily: fonts.bold, fontSize: 12 },
});
