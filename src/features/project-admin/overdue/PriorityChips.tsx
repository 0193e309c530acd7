/*
 * Shows the priorities as a group of radio chips, each with a dot in its colour, and saves a
 * pressed one at once. The chosen chip follows the entry and not local state, so it moves only
 * when a changed entry is passed in.
 */
import { StyleSheet, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { TASK_PRIORITIES } from '@/ui/task-priorities';
import { spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { useQuickEdit } from '../actions/useQuickEdit';
import { Chip } from './Chip';

export function PriorityChips({ entry, disabled }: { entry: ReviewEntry; disabled: boolean }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { saveQuick } = useQuickEdit();
  // A task without a priority counts as medium. The medium chip is then shown as chosen, and
  // pressing it saves nothing.
  const current = entry.priority || 'medium';
  return (
    <View
      accessibilityRole="radiogroup"
      accessibilityLabel={t('projectAdmin.quickEdit.priority')}
      style={styles.chips}
    >
      {TASK_PRIORITIES.map(([priority, name]) => (
        <Chip
          key={priority}
          label={t(`taskDetail.priority.${priority}`)}
          isChosen={priority === current}
          color={colors[name]}
          disabled={disabled}
          onPress={() => {
            // Leaves before the vibration and the save, so pressing the current priority has no
            // effect.
            if (priority === current) return;
            hapticFeedback.selection();
            void saveQuick(entry, { priority });
          }}
        >
          <View style={[styles.dot, { backgroundColor: colors[name] }]} />
        </Chip>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  dot: { width: 9, height: 9, borderRadius: 5 },
});
