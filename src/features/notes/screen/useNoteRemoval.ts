import { useRouter } from 'expo-router';
import { useState } from 'react';
import { api } from '@/data/api';
import { isTooLong } from '@/data/offline';
import type { Id } from '@/data/records';
import { removeCachedNote } from '@/data/resource-caches';
import { useTranslation } from '@/i18n';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { useAppAlert, useAppLoader, useAppToast } from '@/ui/feedback';
import { contentOf } from '../rules/content';
import type { NoteStore } from '../store/note-store';
import { recordOf } from '../store/saving';

/** Archives a note, or moves it to the trash. */
export function useNoteRemoval(store: NoteStore, workspaceId: Id) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const runBusy = useAppLoader();
  const router = useRouter();
  const leave = useLeaveScreen();
  const [busy, setBusy] = useState<'archive' | 'delete' | null>(null);

  async function run(kind: 'archive' | 'delete', work: (id: Id) => Promise<unknown>) {
    const { id, content } = store.get();
    if (!id || busy) return;
    const isLong = isTooLong(contentOf(content));
    setBusy(kind);
    try {
      // The latest changes go into the archive or the trash with the note.
      // The device keeps a text that is too long, as it does when the note is left.
      if (isLong) store.setLeft(true);
      await (isLong ? store.settled() : store.saveNow());
      await runBusy(kind, () => work(id));
    } catch (error) {
      if (isLong) store.setLeft(false);
      alert(t(`blankNote.errors.${kind}Failed`), error);
    } finally {
      setBusy(null);
    }
  }

  return {
    busy,
    archive: () =>
      run('archive', async (id) => {
        store.putRecord(recordOf(await api.updateNote(id, { status: 'archived' })));
        toast(t('blankNote.archive.successTitle'), t('blankNote.archive.successMessage'));
        leave();
      }),
    askToDelete() {
      const remove = () =>
        run('delete', async (id) => {
          await api.deleteNote(id);
          store.drop();
          removeCachedNote(id);
          // One can go on with a new note in the same workspace.
          router.replace({ pathname: '/blank-note', params: { workspaceId } });
          alert(t('blankNote.delete.successTitle'), t('blankNote.delete.successMessage'));
        });
      alert(t('blankNote.delete.title'), t('blankNote.delete.message'), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('blankNote.delete.confirm'), style: 'destructive', onPress: () => void remove() },
      ]);
    },
  };
}
