import { usePathname } from 'expo-router';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { spacing, useAppTheme } from '@/ui/theme';
import { useWorkspace } from '@/ui/workspace';
import { isCount } from './CountBadge';
import type { Counts } from './counts';
import { MENU_ITEMS } from './menu-items';
import { rowMetrics } from './metrics';
import { SidebarRow } from './SidebarRow';
import { StartButtons } from './StartButtons';
import type { SidebarNavigation } from './useSidebarNavigation';
import { WorkspaceButtons } from './WorkspaceButtons';

type Props = {
  counts: Counts;
  navigation: SidebarNavigation;
  height: number;
  onHeight: (height: number) => void;
};

export function SidebarList({ counts, navigation, height, onHeight }: Props) {
  const { t } = useTranslation();
  const path = usePathname();
  const { colors } = useAppTheme();
  const { workspaces } = useWorkspace();
  const window = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const metrics = rowMetrics({ listHeight: height, window, insets, workspaceCount: workspaces.length });
  const { rowGap } = metrics;
  const shared = { metrics, navigation };
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={styles.list}
      contentContainerStyle={[styles.content, { paddingTop: 6 + rowGap }]}
    >
      <View style={[styles.section, { marginBottom: 6 + rowGap, borderBottomColor: colors.borderSoft }]}>
        <StartButtons {...shared} count={counts.pages.all} />
        <WorkspaceButtons {...shared} counts={counts.workspaces} />
      </View>
      {MENU_ITEMS.map(({ href, labelKey, fallbackLabel, countKey, icon, activeIcon }) => {
        const label = t(labelKey, fallbackLabel ?? labelKey);
        const count = countKey && counts.pages[countKey];
        return (
          <SidebarRow
            key={href}
            marks="icon"
            label={label}
            accessibilityLabel={isCount(count) ? `${label}, ${count}` : label}
            icon={{ normal: icon, active: activeIcon }}
            active={path.startsWith(href)}
            count={count}
            metrics={metrics}
            onPress={() => void navigation.navigate(href)}
          />
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { paddingBottom: spacing.xs },
  section: { paddingBottom: 6, borderBottomWidth: StyleSheet.hairlineWidth },
});
