import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { SidebarButton } from '@/shell/sidebar';
import { useBackCloses } from '@/ui/hooks/useBackCloses';
import { PageTitle } from '@/ui/widgets';
import { mayEditProject } from '../rules/rights';
import { SelectionBar } from '../selection/SelectionBar';
import { useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { ProjectButtons } from './ProjectButtons';
import { TitleEditor } from './TitleEditor';

/** The project's name with its actions; while tasks are selected, their number and what can be done with them. */
export function TasksHeader({ title }: { title: string }) {
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  const styles = useTaskScreenStyles();
  const { isTrash, screen } = useTaskScreen();
  const [isEditing, setIsEditing] = useState(false);
  const selected = useScreen(({ selectedTaskIds }) => selectedTaskIds.size);
  const canEdit = useProject(({ project }) => mayEditProject(project));
  const canRename = canEdit && !isTrash && selected === 0;
  // Not in `SelectionBar`, which is unmounted while the project's name is edited.
  useBackCloses(selected > 0, () => screen.set({ selectedTaskIds: new Set() }));
  return (
    <View style={[styles.pageHeader, { paddingTop: top, minHeight: 58 + top }]}>
      {selected === 0 && <SidebarButton style={styles.plainSidebarButton} />}
      {isEditing ? (
        <TitleEditor title={title} onClose={() => setIsEditing(false)} />
      ) : (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={canRename ? t('tasksPage.accessibility.editProjectName') : undefined}
          aria-valuetext={canRename ? title : undefined}
          disabled={!canRename}
          onPress={() => setIsEditing(true)}
          style={styles.headerTitleButton}
        >
          <PageTitle accessibilityRole="header" style={styles.pageTitle}>
            {selected || title || t('tasksPage.title')}
          </PageTitle>
        </Pressable>
      )}
      {!isEditing && (selected > 0 ? <SelectionBar /> : <ProjectButtons />)}
    </View>
  );
}
