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
  const [isOpen, setOpen] = useState(false);
  /** What isn't saved yet. Without it, the field shows the newest name. */
  const [typed, setTyped] = useState<string | null>(null);
  const [isSaving, setSaving] = useState(false);
  const name = (typed ?? title).trim();
  const isEdited = name !== title.trim();

  function close() {
    setOpen(false);
    setTyped(null);
  }

  async function finish() {
    if (!name || isSaving) return;
    field.current?.blur();
    const isNew = !store.get().id;
    if (isNew || !isEdited) {
      close();
      if (isNew) await store.rename(name);
      return;
    }
    setSaving(true);
    try {
      await store.rename(name);
      close();
      toast(t('checklistDetail.titleUpdated'));
    } catch (error) {
      tellFailure(error);
    }
    setSaving(false);
  }

  const tellFailure = (error: unknown) => alert(t('checklistDetail.errors.titleUpdateFailed'), error);
  useOnLeaving(() => {
    if (!name || !isEdited || isSaving) return;
    const isSaved = () => setTyped((now) => (now === typed ? null : now));
    store.rename(name).then(isSaved, tellFailure);
  });

  const editing: TitleEditing = {
    title,
    titleEditing: isOpen,
    titleDraft: typed ?? title,
    titleSaving: isSaving,
    titleInputRef: field,
    onChangeTitleDraft: setTyped,
    onStartTitleEdit: () => canEdit && setOpen(true),
    onFinishTitleEdit: () => void finish(),
  };
  return { editing, cancel: () => !isSaving && close() };
}
