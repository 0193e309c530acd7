/*
 * Offers the project's activity and the actions on the whole project: share, archive and delete.
 * Activity and sharing open as layers of the screen, while archiving and deleting are handed to
 * useProjectRemoval. Which buttons appear depends on permissions from the review and from the
 * project record.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { canDeleteResource, canManageResourcePermissions, canShareResource } from '@/data/permissions';
import { useProjectRemoval } from '@/features/projects';
import { useTranslation } from '@/i18n';
import { SheetLink, TintedButton } from '@/ui/record-sheet';
import { spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { openNext, useConsole, useReview, useScreen } from '../ConsoleContext';

/**
 * Needs no permission check here, unlike the buttons below.
 */
export function ActivityRow() {
  const { t } = useTranslation();
  const { screen } = useConsole();
  return (
    <SheetLink
      icon="time-outline"
      label={t('tasksPage.info.activity')}
      onPress={() => openNext(screen, { kind: 'activity' })}
    />
  );
}

/** What can be done with the project as a whole. */
export function SettingsButtons({ title }: { title: string }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  const { projectId, screen } = useConsole();
  const project = useScreen((state) => state.projectRecord);
  // Either source is enough, so the buttons appear even if only one of them grants it. The same
  // answer covers archiving.
  const canDeleteProject = useReview((review) => !!review?.project.canDelete) || canDeleteResource(project);
  const canShareProject = canShareResource(project) || canManageResourcePermissions(project);
  const { askToArchive, askToDelete } = useProjectRemoval({
    projectId,
    title,
    // Clears the current layer as the removal starts.
    onStart: () => screen.set({ layer: null }),
    // Goes back to the project list and drops the screens above it, so that the removed project is
    // not left in the history.
    onRemoved: () => router.dismissTo('/projects'),
  });
  // Avoids an empty row, which would still take up a gap in its parent's layout.
  if (!canShareProject && !canDeleteProject) return null;
  return (
    <View style={styles.buttons}>
      {canShareProject && (
        <TintedButton
          icon="share-social-outline"
          label={t('projectCard.actions.assign')}
          color={colors.primary}
          onPress={() => {
            hapticFeedback.light();
            openNext(screen, { kind: 'share' });
          }}
        />
      )}
      {canDeleteProject && (
        <>
          <TintedButton
            icon="archive-outline"
            label={t('tasksPage.actions.archive')}
            color={colors.warning}
            onPress={askToArchive}
          />
          <TintedButton
            icon="trash-outline"
            label={t('tasksPage.projectDelete.action')}
            color={colors.danger}
            onPress={askToDelete}
          />
        </>
      )}
    </View>
  );
}

/**
 * Three buttons may be too wide for a narrow screen, so they wrap.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
