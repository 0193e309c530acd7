import { useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { useStore } from '@/ui/hooks/useStore';
import type { TitleEditing } from '../header/TitleField';
import type { ChecklistStore } from '../store/checklist-store';

/** The editing of the name, which the header and the settings share. */
export function useTitleEditing(store: ChecklistStore, canEdit: boolean) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const field = useRef<TextInputInstance>(null);
  const title = useStore(store, ({ record, name }) => record?.fileName ?? name);
  const [draft, setDraft] = useState<string | null>(null);
  const [isSaving, setSaving] = useState(false);

  async function finish() {
    const name = draft?.trim();
    if (!name || isSaving) return;
    field.current?.blur();
    if (!store.get().id) {
      setDraft(null);
      await store.rename(name);
      return;
    }
    setSaving(true);
    try {
      await store.rename(name);
      setDraft(null);
      toast(t('checklistDetail.titleUpdated'));
    } catch (error) {
      tellFailure(error);
    }
    setSaving(false);
  }

  const tellFailure = (error: unknown) => alert(t('checklistDetail.errors.titleUpdateFailed'), error);
  useOnLeaving(() => {
    const name = draft?.trim();
    if (name && name !== title && !isSaving) void store.rename(name).catch(tellFailure);
  });

  const editing: TitleEditing = {
    title,
    titleEditing: draft !== null,
    titleDraft: draft ?? title,
    titleSaving: isSaving,
    titleInputRef: field,
    onChangeTitleDraft: setDraft,
    onStartTitleEdit: () => canEdit && setDraft(title),
    onFinishTitleEdit: () => void finish(),
  };
  return { editing, cancel: () => !isSaving && setDraft(null) };
}
