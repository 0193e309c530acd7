import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

export type ActivityTab = 'task' | 'checklist';
const TABS: readonly ActivityTab[] = ['task', 'checklist'];

export function ActivityTabs({
  shown,
  onChoose,
}: {
  shown: ActivityTab;
  onChoose: (tab: ActivityTab) => void;
}) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View accessibilityRole="tablist" style={[styles.tabs, { backgroundColor: colors.surfaceSoft }]}>
      {TABS.map((tab) => (
        <Pressable
          key={tab}
          accessibilityRole="tab"
          aria-selected={tab === shown}
          onPress={() => onChoose(tab)}
          style={[styles.tab, tab === shown && { backgroundColor: colors.surface }]}
        >
          <Text style={[styles.label, { color: tab === shown ? colors.text : colors.muted }]}>
            {t(`activity.tabs.${tab}`)}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: {
    marginHorizontal: spacing.lg,
    marginBottom: spacing.md,
    padding: 3,
    flexDirection: 'row',
    borderRadius: radius.md,
  },
  tab: { flex: 1, minHeight: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 9 },
  label: { fontFamily: fonts.semibold, fontSize: 13 },
});
