import { View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { usePulse } from '@/ui/widgets';
import { useHomeLook } from '../look/HomeLook';

/** Placeholders for rows that are still loading. */
export function RowSkeleton({ count, compact = false }: { count: number; compact?: boolean }) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  const pulse = usePulse();
  return (
    <Animated.View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('common.loadingContent')}
      style={pulse}
    >
      {Array.from({ length: count }, (_, row) => {
        const line = <View style={[styles.skeletonLine, row % 2 === 1 && styles.skeletonLineShort]} />;
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: the rows never change places
          <View key={row} style={compact ? styles.dayItem : styles.skeletonRow}>
            {compact ? (
              line
            ) : (
              <>
                <View style={styles.rowBody}>
                  {line}
                  <View style={[styles.skeletonLine, styles.skeletonLineMeta]} />
                </View>
                <View style={styles.skeletonIcon} />
              </>
            )}
          </View>
        );
      })}
    </Animated.View>
  );
}
