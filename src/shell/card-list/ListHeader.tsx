import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SidebarButton } from '@/shell/sidebar';
import { useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';
import { createStyles } from './styles';

type Props = {
  title: string;
  /** How many cards are selected. */
  count: number;
  /** Ends what was begun on the screen. */
  onBeforeSidebar: () => void;
  /** The buttons on the right. */
  children: ReactNode;
};

export function ListHeader({ title, count, onBeforeSidebar, children }: Props) {
  const { colors } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const styles = createStyles(colors);
  return (
    <View style={[styles.pageHeaderShell, { paddingTop: top + 6 }]}>
      <View style={styles.pageHeader}>
        <SidebarButton onBeforeOpen={onBeforeSidebar} />
        <FittedText accessibilityRole="header" minimumFontScale={0.7} style={styles.pageTitle}>
          {[count, title].filter(Boolean).join(' · ')}
        </FittedText>
        {children}
      </View>
    </View>
  );
}
