import { useRef, useState } from 'react';
import { ActivityIndicator, Pressable, TextInput, type TextInputInstance, View } from 'react-native';
import { api } from '@/data/api';
import { cacheProject } from '@/data/resource-caches';
import { createUnsent } from '@/data/unsent';
import { useTranslation } from '@/i18n';
import { useAppToast, useFailureAlert } from '@/ui/feedback';
import { useUnsent } from '@/ui/hooks/useUnsent';
import { Ionicons } from '@/ui/icons';
import { onPrimary, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS } from '@/ui/widgets';
import { patchProject } from '../store/changes';
import { useTaskScreen } from '../TaskScreenContext';
import { useTaskScreenStyles } from '../useTaskScreenStyles';

const unsentNames = createUnsent<string | null>('project-name');

/** Renames the project in the header. A refused name stays in the field. */
export function TitleEditor({ title, onClose: onClosed }: { title: string; onClose: () => void }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = useTaskScreenStyles();
  const fail = useFailureAlert();
  const toast = useAppToast();
  const { data, projectId } = useTaskScreen();
  const field = useRef<TextInputInstance>(null);
  /** Until something is typed, the field shows the newest name. */
  const { value: typed, write, drop, handOver } = useUnsent(unsentNames, projectId, null);
  const text = typed ?? title;
  const [isSaving, setIsSaving] = useState(false);
  const canSave = text.trim() !== '' && !isSaving;
  const onClose = () => {
    drop();
    onClosed();
  };

  async function finishTitleEdit() {
    const name = text.trim();
    if (!name || isSaving) return;
    field.current?.blur();
    if (name === title.trim()) return onClose();
    setIsSaving(true);
    try {
      const project = await handOver(api.updateProject(projectId, name, { base: { name: title } }));
      cacheProject(project);
      data.accept(patchProject({ ...project, name: project.name || name }));
      toast(t('tasksPage.success.nameUpdated'));
      onClose();
    } catch (error) {
      fail(t('tasksPage.errors.nameUpdateTitle'), error);
    }
    setIsSaving(false);
  }

  return (
    <View style={styles.headerTitleEditor}>
      <TextInput
        ref={field}
        autoFocus
        selectTextOnFocus
        readOnly={isSaving}
        value={text}
        accessibilityLabel={t('tasksPage.accessibility.projectName')}
        placeholder={t('tasksPage.projectNamePlaceholder')}
        placeholderTextColor={colors.subtleText}
        maxLength={Math.max(FIELD_LIMITS.projectName, text.length)}
        returnKeyType="done"
        onChangeText={write}
        onSubmitEditing={finishTitleEdit}
        style={styles.headerTitleInput}
      />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('tasksPage.accessibility.saveProjectName')}
        aria-busy={isSaving}
        disabled={!canSave}
        onPress={finishTitleEdit}
        style={[styles.headerTitleConfirm, !canSave && styles.headerTitleConfirmDisabled]}
      >
        {isSaving ? (
          <ActivityIndicator size="small" color={onPrimary(colors)} />
        ) : (
          <Ionicons name="checkmark" size={20} color={onPrimary(colors)} />
        )}
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('common.cancel')}
        disabled={isSaving}
        hitSlop={6}
        onPress={onClose}
        style={styles.headerButton}
      >
        <Ionicons name="close" size={20} color={colors.muted} />
      </Pressable>
    </View>
  );
}
