import { Pressable, Text, View } from 'react-native';
import Animated, { FadeInDown, LinearTransition } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { addDays, isSameDay } from '@/ui/calendar-days';
import { Ionicons } from '@/ui/icons';
import { nameOf } from '../content/home-content';
import { shortDate } from '../content/times';
import { useHomeLook } from '../look/HomeLook';
import { SectionTitle } from '../parts/SectionTitle';
import type { RecentItem } from '../sections/home-sections';
import type { Home } from '../useHome';

const ICONS = {
  project: 'folder-outline',
  checklist: 'list-outline',
  note: 'document-text-outline',
} as const;

export function RecentUpdates({ home }: { home: Home }) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const { recent, now } = home.sections;
  if (recent.length === 0) return null;

  const ageOf = ({ updatedAt, createdAt }: RecentItem): string => {
    const changed = updatedAt || createdAt;
    if (!changed) return '';
    const date = new Date(changed);
    if (isSameDay(date, now)) return t('home.recent.today');
    if (isSameDay(date, addDays(now, -1))) return t('home.recent.yesterday');
    return shortDate(changed, home.language);
  };
  return (
    <Animated.View
      entering={FadeInDown.duration(500).delay(260)}
      layout={LinearTransition}
      style={styles.section}
    >
      <View style={styles.sectionHeader}>
        <SectionTitle icon="time-outline" color={palette.violet} tint={palette.violetTint}>
          {t('home.recent.title')}
        </SectionTitle>
      </View>
      <View style={styles.list}>
        {recent.map((item, index) => (
          <View key={`${item._type}-${item._id}`}>
            {index > 0 && <View style={styles.rowDivider} />}
            <RecordBoundary
              record={item}
              draw={() => (
                <Pressable
                  accessibilityRole="link"
                  onPress={() => home.openRecentItem(item)}
                  style={styles.row}
                >
                  <Ionicons name={ICONS[item._type]} size={18} color={palette.muted} />
                  <Text numberOfLines={1} style={[styles.rowTitle, styles.rowBody]}>
                    {nameOf(item) || t('home.recent.untitled')}
                  </Text>
                  <Text style={styles.rowTime}>{ageOf(item)}</Text>
                </Pressable>
              )}
            />
          </View>
        ))}
      </View>
    </Animated.View>
  );
}
