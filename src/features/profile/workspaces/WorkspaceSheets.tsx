import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import { Button, FIELD_LIMITS, TextField } from '@/ui/widgets';
import { LinkRow } from '../parts/LinkRow';
import { ProfileSheet } from '../parts/ProfileSheet';

import type { WorkspaceChoice } from './useWorkspaceChoice';

export function WorkspaceSheets({ choice }: { choice: WorkspaceChoice }) {
  if (choice.sheet === 'choice') return <ChoiceSheet choice={choice} />;
  return choice.sheet === 'creation' ? <CreationSheet choice={choice} /> : null;
}

function ChoiceSheet({ choice }: { choice: WorkspaceChoice }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <ProfileSheet
      title={t('profile.workspacePicker.title')}
      subtitle={t('profile.workspacePicker.subtitle')}
      closeLabel={t('profile.actions.close')}
      outsideLabel={t('profile.accessibility.closeWorkspacePicker')}
      onClose={choice.close}
    >
      {choice.options.map((option) => {
        const isCompany = option.type === 'company';
        return (
          <LinkRow
            key={option.workspaceId ?? option.id}
            icon={isCompany ? 'layers-outline' : 'person-outline'}
            title={option.name || option.label || t('profile.workspacePicker.fallbackName')}
            hint={t(`profile.workspacePicker.${isCompany ? 'company' : 'personal'}`)}
            onPress={() => choice.choose(option)}
          />
        );
      })}
      <View style={[styles.divider, { backgroundColor: colors.border }]} />
      <LinkRow
        icon="add-circle-outline"
        title={t('profile.workspaceCreate.title')}
        hint={t('profile.workspaceCreate.hint')}
        onPress={choice.openCreation}
      />
      <LinkRow
        icon="archive-outline"
        title={t('workspaceLifecycle.deleted.title')}
        hint={t('workspaceLifecycle.deleted.hint')}
        onPress={choice.openDeleted}
      />
    </ProfileSheet>
  );
}

function CreationSheet({ choice }: { choice: WorkspaceChoice }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { name, setName, isCreating, canCreate, createWorkspace, close } = choice;
  const closeLabel = t('profile.workspaceCreate.close');
  return (
    <ProfileSheet
      title={t('profile.workspaceCreate.title')}
      subtitle={t('profile.workspaceCreate.subtitle')}
      closeLabel={closeLabel}
      outsideLabel={closeLabel}
      busy={isCreating}
      onClose={close}
    >
      <TextField
        autoFocus
        label={t('profile.workspaceCreate.placeholder')}
        placeholder={t('profile.workspaceCreate.placeholder')}
        value={name}
        onChangeText={setName}
        maxLength={FIELD_LIMITS.workspaceName}
        editable={!isCreating}
        returnKeyType="done"
        onSubmitEditing={() => void createWorkspace()}
      />
      <Button
        label={t('profile.workspaceCreate.action')}
        icon="add"
        color={colors.primary}
        busy={isCreating}
        disabled={!canCreate}
        onPress={() => void createWorkspace()}
      />
    </ProfileSheet>
  );
}

const styles = StyleSheet.create({
  divider: { height: StyleSheet.hairlineWidth },
});
