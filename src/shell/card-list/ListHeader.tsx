import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { WorkspaceCardAppearance } from '@/data/card-appearance';
import { SidebarButton } from '@/shell/sidebar';
import { WorkspaceHeaderBackdrop, WorkspaceTitleMarker } from '@/ui/card-appearance';
import { useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';
import { createStyles } from './styles';

type Props = {
  title: string;
  /** How many cards are selected. */
  count: number;
  /** How the header is decorated. Without one it is plain. */
  appearance?: WorkspaceCardAppearance | null;
  /** Called before the sidebar opens, to end a selection or close a menu. */
  onBeforeSidebar: () => void;
  /** The buttons on the right. */
  children: ReactNode;
};

export function ListHeader({ title, count, appearance, onBeforeSidebar, children }: Props) {
  const { colors, isDark } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const styles = createStyles(colors);
  return (
    <View style={[styles.pageHeaderShell, { paddingTop: top + 6 }]}>
      <WorkspaceHeaderBackdrop appearance={appearance} backgroundColor={colors.bg} isDark={isDark} />
      <View style={styles.pageHeader}>
        <SidebarButton onBeforeOpen={onBeforeSidebar} />
        <WorkspaceTitleMarker appearance={appearance} />
        <FittedText accessibilityRole="header" minimumFontScale={0.7} style={styles.pageTitle}>
          {[count, title].filter(Boolean).join(' · ')}
        </FittedText>
        {children}
      </View>
    </View>
  );
}
