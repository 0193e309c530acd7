import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { radius, useAppTheme } from '@/ui/theme';
import { PageLabel, pageRowStyles } from './PageLabel';
import { BOTTOM_BAR_PAGES, type BottomBarPageKey } from './pages';

type Props = {
  pages: BottomBarPageKey[];
  canRemove: boolean;
  onMove: (page: BottomBarPageKey, by: -1 | 1) => void;
  onRemove: (page: BottomBarPageKey) => void;
};

export function VisiblePages({ pages, canRemove, onMove, onRemove }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return pages.map((page, place) => {
    const name = { page: t(BOTTOM_BAR_PAGES[page].labelKey) };
    return (
      <View key={page} style={[pageRowStyles.row, { backgroundColor: colors.surface }]}>
        <PageLabel page={page} iconColor={colors.primary} />
        <RowButton
          icon="chevron-up"
          label={t('bottomBar.moveUp', name)}
          disabled={place === 0}
          color={colors.text}
          onPress={() => onMove(page, -1)}
        />
        <RowButton
          icon="chevron-down"
          label={t('bottomBar.moveDown', name)}
          disabled={place === pages.length - 1}
          color={colors.text}
          onPress={() => onMove(page, 1)}
        />
        <RowButton
          icon="remove-circle-outline"
          label={t('bottomBar.remove', name)}
          disabled={!canRemove}
          color={colors.danger}
          onPress={() => onRemove(page)}
        />
      </View>
    );
  });
}

type RowButtonProps = {
  icon: IconName;
  label: string;
  disabled: boolean;
  color: string;
  onPress: () => void;
};

function RowButton({ icon, label, disabled, color, onPress }: RowButtonProps) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && { backgroundColor: colors.selectedSoft }]}
    >
      <Ionicons name={icon} size={21} color={disabled ? colors.border : color} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 38, height: 44, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
});
