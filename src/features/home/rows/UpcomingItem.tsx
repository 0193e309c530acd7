import { Pressable, Text } from 'react-native';
import { type Language, useTranslation } from '@/i18n';
import { nameOf } from '../content/home-content';
import { timeLabel } from '../content/times';
import { useHomeLook } from '../look/HomeLook';
import type { LockedItem, TimelineItem } from '../sections/home-sections';
import type { Scope } from '../sections/place';
import { ScopeDot } from './ScopeDot';

type Props = {
  item: Exclude<TimelineItem, LockedItem>;
  scope: Scope;
  language: Language;
  onOpen: () => void;
  /** Makes the row opaque, as the labels of the swipe lie beneath. */
  swipeable?: boolean;
};

export function UpcomingItem({ item, scope, language, onOpen, swipeable = false }: Props) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  return (
    <Pressable
      accessibilityRole="link"
      onPress={onOpen}
      style={[styles.dayItem, swipeable && styles.dayItemSwipe]}
    >
      <ScopeDot scope={scope} />
      <Text numberOfLines={1} style={styles.dayItemTitle}>
        {nameOf(item) || t('home.today.untitled')}
      </Text>
      <Text style={styles.rowTime}>{timeLabel(item._date, language)}</Text>
    </Pressable>
  );
}
