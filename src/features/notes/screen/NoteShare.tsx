import { api } from '@/data/api';
import { hydrateAppDataCache } from '@/data/app-data';
import { referenceId } from '@/data/identity';
import type { Id, Person } from '@/data/records';
import { ResourceShareModal } from '@/features/sharing';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { useStore } from '@/ui/hooks/useStore';
import type { NoteStore } from '../store/note-store';
import { recordOf } from '../store/saving';

async function readPeople(): Promise<readonly Person[]> {
  const users = (await hydrateAppDataCache({}, { allowStale: true }).catch(() => null))?.users;
  if (users?.length) return users;
  const answer: unknown = await api.getUsers({ optional: true });
  return Array.isArray(answer) ? answer : ((answer as { users?: Person[] } | null)?.users ?? []);
}

type Props = { store: NoteStore; visible: boolean; mayAssign: boolean; onClose: () => void };

/** Shares the note with people. A new note is shared once it is saved. */
export function NoteShare({ store, visible, mayAssign, onClose }: Props) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const { data: people = [] } = useLoad(readPeople, { when: visible });
  const id = useStore(store, (note) => note.id);
  const record = useStore(store, (note) => note.record);
  const sharedWith = useStore(store, (note) => note.sharedWith);

  async function save(ids: Id[]): Promise<boolean> {
    if (!mayAssign) return false;
    if (!id) {
      store.setSharedWith(ids);
      return true;
    }
    try {
      store.putRecord(recordOf(await api.updateNote(id, { sharedWith: ids })));
      toast(t('blankNote.assignments.updated'));
      return true;
    } catch (error) {
      alert(t('blankNote.errors.assignmentsFailed'), error);
      return false;
    }
  }

  return (
    <ResourceShareModal
      visible={visible}
      users={people}
      selected={sharedWith}
      title={t('blankNote.assignments.title')}
      readOnly={!mayAssign}
      permissionConfig={
        id
          ? {
              resourceType: 'note',
              resourceId: id,
              workspaceId: referenceId(record?.workspaceId),
              workspaceType: record?.workspaceType,
              effectivePermissions: record?.effectivePermissions ?? [],
              onChanged: () => void store.load().catch(() => undefined),
            }
          : undefined
      }
      onSave={save}
      onClose={onClose}
    />
  );
}
