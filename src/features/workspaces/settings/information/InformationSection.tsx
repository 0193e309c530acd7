/*
 * Shows name, type and description, and turns name or description into a field while it is edited.
 * The editor holds which field is open and what was typed; `saveField` sends that text through
 * `change`, which reloads the settings on success, and then closes the field. The type can't be
 * edited here.
 */
import { api } from '@/data/api';
import { type TextKey, useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { FIELD_LIMITS } from '@/ui/widgets';
import { useWorkspace } from '@/ui/workspace';
import { Section } from '../../parts/Section';
import type { ChangeWorkspace } from '../../parts/useWorkspaceChange';
import { accessOf, isCompany, type Settings, type TextField, textIn } from '../rules/overview';
import { EditableRow } from './EditableRow';
import { InfoRow } from './InfoRow';
import type { useFieldEditor } from './useFieldEditor';

type Props = {
  workspaceId: string;
  settings: Settings;
  editor: ReturnType<typeof useFieldEditor>;
  isBusy: boolean;
  change: ChangeWorkspace;
};

/** Name, type and description. With `canUpdateSettings`, the user can edit name and description in place. */
export function InformationSection({ workspaceId, settings, editor, isBusy, change }: Props) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const { refreshWorkspaces } = useWorkspace();
  const canEdit = !!accessOf(settings).canUpdateSettings;

  async function saveField(field: TextField) {
    // Nothing was typed, so the field closes without a request.
    if (!editor.isTyped(field)) return editor.close(field);
    // Spaces at the ends are not saved. A name of only spaces becomes empty and is refused below
    // with the field still open, whereas an empty description is accepted and clears the stored
    // one.
    const text = editor.textOf(field).trim();
    if (field === 'name' && !text) {
      showAlert(
        t('workspaceSettings.errors.nameRequired'),
        t('workspaceSettings.errors.nameRequiredMessage'),
      );
      return;
    }
    const isSaved = await change({
      call: () => api.updateWorkspace(workspaceId, { [field]: text }),
      success: t('workspaceSettings.success.infoUpdated'),
    });
    // After a failure, or if another change was running, the field stays open with the typed text
    // for another try.
    if (!isSaved) return;
    // The saved text is passed so that later typing isn't lost. If "Team" was sent and the field
    // now holds "Team A", it stays open; "Team " closes, since the comparison trims.
    editor.close(field, text);
    // `change` has reloaded this page's settings. The workspaces that `useWorkspace` provides are
    // refreshed separately.
    await refreshWorkspaces();
  }

  // Call this as a function, not as a component. A component defined in here would be a new type
  // on every render, so React would remount the input and it would lose its cursor position with
  // each key.
  const row = (field: TextField, texts: { empty: string; edit: TextKey; limit: number }) => {
    const label = t(`workspaceSettings.info.${field}`);
    // If the right to edit is lost while a field is open, the row turns back into plain text. The
    // editor isn't closed by this, so the typed text remains.
    if (editor.open !== field || !canEdit) {
      return (
        <InfoRow
          label={label}
          value={textIn(settings, field) || texts.empty}
          editLabel={t(texts.edit)}
          onEdit={canEdit ? () => editor.edit(field) : undefined}
        />
      );
    }
    return (
      <EditableRow
        label={label}
        value={editor.textOf(field)}
        placeholder={t(`workspaceSettings.info.${field}Placeholder`)}
        maxLength={texts.limit}
        multiline={field === 'description'}
        working={isBusy}
        onChange={(text) => editor.type(field, text)}
        onCancel={() => editor.close(field)}
        onSave={() => void saveField(field)}
      />
    );
  };

  return (
    <Section
      title={t('workspaceSettings.info.title')}
      subtitle={canEdit ? t('workspaceSettings.info.subtitle') : undefined}
    >
      {row('name', {
        empty: '',
        edit: 'workspaceSettings.accessibility.editName',
        limit: FIELD_LIMITS.workspaceName,
      })}
      <InfoRow
        label={t('workspaceSettings.info.type')}
        value={t(`workspaceSettings.types.${isCompany(settings) ? 'company' : 'personal'}`)}
      />
      {row('description', {
        empty: t('workspaceSettings.info.noDescription'),
        edit: 'workspaceSettings.accessibility.editDescription',
        limit: 1000,
      })}
    </Section>
  );
}
