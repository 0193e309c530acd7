/*
 * Draws a pulsing imitation of the task list under the page header, with the title if it is known
 * and a general one otherwise. The sidebar button stays outside the animated part.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { SidebarButton } from '@/shell/sidebar';
import { PageTitle } from '@/ui/widgets';
import { useTaskScreenStyles } from '../useTaskScreenStyles';

/**
 * Title widths in percent, one row for each. They double as React keys, so no value may occur
 * twice. The second bar is 0.62 of the first: 50 gives 31%, still above the floor of 28%.
 */
const WIDTHS = [72, 56, 84, 64, 76, 50];

/**
 * Running back and forth avoids a jump in opacity at the end of a pass; a full cycle takes 1440
 * ms.
 */
const PULSE = {
  animationName: { from: { opacity: 0.38 }, to: { opacity: 0.78 } },
  animationDuration: 720,
  animationIterationCount: 'infinite',
  animationDirection: 'alternate',
  animationTimingFunction: 'ease-in-out',
} as const;

/** Stands in for the screen until there is something to show. */
export function TasksScreenSkeleton({ title }: { title: string }) {
  const { t } = useTranslation();
  // React Native counts padding within `minHeight`, so the inset is added to both: an inset of 40
  // gives 98, of which 58 remain for the header.
  const { top } = useSafeAreaInsets();
  const styles = useTaskScreenStyles();
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={t('common.loadingContent')}
      style={styles.container}
    >
      <View style={[styles.pageHeader, { paddingTop: top, minHeight: 58 + top }]}>
        <SidebarButton style={styles.plainSidebarButton} />
        <PageTitle style={[styles.pageTitle, local.title]}>{title || t('tasksPage.title')}</PageTitle>
      </View>
      <Animated.View style={[styles.skeletonList, local.still, PULSE]}>
        {WIDTHS.map((width) => (
          <View key={width} style={styles.skeletonTaskRow}>
            <View style={styles.skeletonMarker} />
            <View style={styles.skeletonTaskCopy}>
              <View style={[styles.skeletonTaskTitle, { width: `${width}%` }]} />
              <View style={[styles.skeletonTaskMeta, { width: `${Math.max(28, width * 0.62)}%` }]} />
            </View>
            <View style={styles.skeletonTaskMenu} />
          </View>
        ))}
      </Animated.View>
    </View>
  );
}

const local = StyleSheet.create({ title: { flex: 1 }, still: { pointerEvents: 'none' } });
