import { Pressable, Text, View } from 'react-native';
import { type Language, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import type { HomeReminderEntry } from '../content/reminder-entries';
import { timeLabel } from '../content/times';
import { useHomeLook } from '../look/HomeLook';
import type { Scope } from '../sections/place';
import { ScopeDot } from './ScopeDot';

type Props = { item: HomeReminderEntry; language: Language; scope: Scope; onOpen: () => void };

export function TimelineReminder({ item, language, scope, onOpen }: Props) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const { _done: done } = item;
  return (
    <Pressable accessibilityRole="link" onPress={onOpen} style={styles.row}>
      <Ionicons
        name={done ? 'checkmark-circle' : 'notifications-outline'}
        size={19}
        color={done ? palette.accent : palette.warn}
      />
      <View style={styles.rowBody}>
        <Text numberOfLines={2} style={[styles.rowTitle, done && styles.rowDone]}>
          {item.title || t('home.today.reminder')}
        </Text>
        <View style={styles.rowMetaLine}>
          <ScopeDot scope={scope} />
          <Text style={styles.rowMeta}>{t('home.today.reminder')}</Text>
        </View>
      </View>
      <Text style={styles.rowTime}>{timeLabel(item._date, language)}</Text>
    </Pressable>
  );
}
