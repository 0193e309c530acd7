import { Pressable, ScrollView, Text, View } from 'react-native';
import { referenceId } from '@/data/identity';
import type { Id, Project } from '@/data/records';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { nameOf } from '../content/home-content';
import { useHomeLook } from '../look/HomeLook';
import type { QuickTaskTarget } from './target-project';

type Props = { projects: readonly Project[]; target: QuickTaskTarget; onChoose: (id: Id) => void };

/** Shows the project that will contain the new task, and lets the user choose another. */
export function TargetProject({ projects, target, onChoose }: Props) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const { project: chosen, newProjectName } = target;
  return (
    <View style={styles.field}>
      <Text style={styles.fieldLabel}>{t('home.quick.target')}</Text>
      {newProjectName && (
        <View style={styles.newProjectRow}>
          <View style={[styles.projectChip, styles.newProjectChip]}>
            <Ionicons name="add" size={14} color={palette.onAccent} />
            <Text numberOfLines={1} style={[styles.projectChipText, styles.newProjectText]}>
              {newProjectName}
            </Text>
          </View>
          <Text style={[styles.tip, styles.newProjectTip]}>{t('home.quick.newProject')}</Text>
        </View>
      )}
      {projects.length > 0 && (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.projectList}
        >
          {projects.map((project) => {
            const isChosen = project === chosen;
            return (
              <Pressable
                key={referenceId(project)}
                accessibilityRole="button"
                aria-selected={isChosen}
                onPress={() => onChoose(referenceId(project))}
                style={[styles.projectChip, isChosen && styles.projectChipActive]}
              >
                <Text
                  numberOfLines={1}
                  style={[styles.projectChipText, isChosen && styles.projectChipTextActive]}
                >
                  {nameOf(project)}
                </Text>
              </Pressable>
            );
          })}
        </ScrollView>
      )}
    </View>
  );
}
