import { api } from '@/data/api';
import { referenceId } from '@/data/identity';
import type { Person } from '@/data/records';
import { ResourceShareModal } from '@/features/sharing';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { useList, useListContext } from '../list/ListContext';

type Props = {
  visible: boolean;
  /** The people with whom a new checklist can be shared. An existing one gets its people from the server. */
  workspacePeople: readonly Person[];
  onClose: () => void;
};

/** Shares the whole checklist with people. */
export function ChecklistShare({ visible, workspacePeople, onClose }: Props) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const { store, rights } = useListContext();
  const id = useList((list) => list.id);
  const record = useList((list) => list.record);
  const people = useList((list) => list.people);
  const viewer = useList((list) => list.viewer);

  async function saveAssignments(assignees: string[]): Promise<boolean> {
    if (!rights.assign || !id) return false;
    try {
      const answer = await api.updateChecklist(id, { assignees });
      store.putRecord({ ...answer, assignees: answer.assignees ?? [] });
      toast(t('checklistDetail.assignmentsUpdated'));
      return true;
    } catch (error) {
      alert(t('checklistDetail.errors.assignmentsFailed'), error);
      return false;
    }
  }

  if (!record || !id) return null;
  return (
    <ResourceShareModal
      visible={visible}
      users={[...(workspacePeople.length > 0 ? workspacePeople : people)]}
      selected={record.assignees ?? []}
      currentUser={(viewer as Person | null) ?? undefined}
      title={t('checklistDetail.assignedPeople')}
      readOnly={!rights.assign}
      permissionConfig={{
        resourceType: 'checklist',
        resourceId: id,
        workspaceId: referenceId(record.workspaceId),
        workspaceType: record.workspaceType,
        effectivePermissions: record.effectivePermissions ?? [],
        onChanged: () => void store.load().catch(() => undefined),
      }}
      onSave={saveAssignments}
      onClose={onClose}
    />
  );
}
