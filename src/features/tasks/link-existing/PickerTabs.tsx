/*
 * Draws one tab for each entry of `LINKED_RESOURCE_TYPES`, in the order of that array. The parent
 * holds the choice: a press only reports the type, and the highlight moves once `shown` changes.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { LINKED_RESOURCE_TYPES, type LinkedType } from '../rules/linked-entries';

/**
 * `onChoose` also runs for a press on the tab already shown, so it must accept the same type
 * again.
 */
type Props = { shown: LinkedType; onChoose: (type: LinkedType) => void };

export function PickerTabs({ shown, onChoose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View accessibilityRole="tablist" style={styles.tabs}>
      {LINKED_RESOURCE_TYPES.map((type) => {
        // Drives the colours and `aria-selected` together, so screen readers learn what the
        // colours show.
        const isShown = type === shown;
        return (
          <Pressable
            key={type}
            accessibilityRole="tab"
            aria-selected={isShown}
            onPress={() => onChoose(type)}
            style={[styles.tab, { backgroundColor: isShown ? colors.primarySurface : colors.bg }]}
          >
            <Text style={[styles.label, { color: isShown ? colors.primary : colors.muted }]}>
              {t(type === 'note' ? 'taskLinks.picker.notes' : 'taskLinks.picker.checklists')}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', gap: spacing.sm },
  tab: { flex: 1, minHeight: 42, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  label: { fontFamily: fonts.bold, fontSize: 13.5 },
});
