import { Pressable, Text, View } from 'react-native';
import { type Language, useTranslation } from '@/i18n';
import { nameOf } from '../content/home-content';
import { timeLabel } from '../content/times';
import { useHomeLook } from '../look/HomeLook';
import type { TaskItem } from '../sections/home-sections';
import type { Scope } from '../sections/place';
import { ScopeDot } from './ScopeDot';
import { TaskCompleteButton } from './TaskCompleteButton';

type Props = {
  item: TaskItem;
  language: Language;
  scope: Scope;
  accent: string;
  onOpen: () => void;
  /** None where the user may not change the task. */
  onToggle?: () => void;
};

export function TimelineTask({ item, language, scope, accent, onOpen, onToggle }: Props) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const done = item.status === 'done';
  const title = nameOf(item) || t('home.today.untitled');
  const time = timeLabel(item._date, language);
  return (
    <Pressable accessibilityRole="link" onPress={onOpen} style={styles.row}>
      <View style={[styles.accentBar, { backgroundColor: done ? palette.track : accent }]} />
      <View style={styles.rowBody}>
        <Text numberOfLines={2} style={[styles.rowTitle, done && styles.rowDone]}>
          {title}
        </Text>
        <View style={styles.rowMetaLine}>
          <ScopeDot scope={scope} />
          <Text numberOfLines={1} style={styles.rowMeta}>
            {item.projectName || t('home.today.task')}
          </Text>
        </View>
      </View>
      <View style={styles.rowSide}>
        {onToggle && (
          <TaskCompleteButton
            done={done}
            label={done ? t('home.today.undoComplete', { title }) : t('home.today.complete')}
            onPress={onToggle}
          />
        )}
        {time !== '' && <Text style={styles.rowTime}>{time}</Text>}
      </View>
    </Pressable>
  );
}
