import { useEffect, useEffectEvent, useState } from 'react';
import { api, type ChecklistDetail } from '@/data/api';
import { upsertCachedEntity } from '@/data/app-data';
import { canEditResource } from '@/data/permissions';
import type { CompletionMode, Id } from '@/data/records';
import { cacheChecklist } from '@/data/resource-caches';
import { useTranslation } from '@/i18n';
import { useFailureAlert } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { useModeChange } from '../list/useModeChange';
import { ownsChecklist } from '../rules/rights';
import { ChecklistSettingsModal } from '../settings/ChecklistSettingsModal';

type Props = {
  checklist: { _id: Id; fileName?: string; completionMode?: CompletionMode } | null;
  canEdit?: boolean;
  onClose: () => void;
  onModeChanged: () => void;
};

const nothing = () => undefined;

/** The completion type of a linked checklist. Its name is edited on the checklist's own screen. */
export function LinkedChecklistSettings({ checklist, ...props }: Props) {
  return checklist ? <Settings key={checklist._id} checklist={checklist} {...props} /> : null;
}

function Settings({
  checklist,
  canEdit = false,
  onClose,
  onModeChanged,
}: Props & { checklist: NonNullable<Props['checklist']> }) {
  const { t } = useTranslation();
  const fail = useFailureAlert();
  const { data, error } = useLoad(() => api.getChecklistDetail(checklist._id, { fresh: true }));
  const [changed, setChanged] = useState<ChecklistDetail['modeInfo'] | null>(null);
  const record = data?.checklist ?? null;
  const modeInfo = changed ?? data?.modeInfo;
  const present = modeInfo?.completionMode ?? record?.completionMode ?? checklist.completionMode ?? 'shared';
  const revision = Number(modeInfo?.completionRevision ?? record?.completionRevision ?? 1);
  const isAllowed = record !== null && ownsChecklist(record, data?.currentUser ?? null);

  const tell = useEffectEvent((failure: unknown) => fail(t('taskLinks.actionFailed'), failure));
  useEffect(() => {
    if (error) tell(error);
  }, [error]);

  const requestCompletionModeChange = useModeChange({
    present,
    isAllowed,
    change: async (mode) => {
      const updated = await api.updateChecklistCompletionMode(checklist._id, mode, revision);
      cacheChecklist(updated);
      upsertCachedEntity('checklist', updated);
      setChanged({
        completionMode: updated.completionMode ?? mode,
        completionRevision: updated.completionRevision ?? revision + 1,
      });
      onModeChanged();
    },
  });

  return (
    <ChecklistSettingsModal
      visible
      showName={false}
      title={checklist.fileName ?? ''}
      titleEditing={false}
      titleDraft=""
      titleSaving={false}
      titleInputRef={null}
      canEdit={record ? canEditResource(record) : canEdit}
      completionMode={present}
      canChangeCompletionMode={isAllowed}
      onClose={onClose}
      onChangeTitleDraft={nothing}
      onStartTitleEdit={nothing}
      onCancelTitleEdit={nothing}
      onFinishTitleEdit={nothing}
      onChangeCompletionMode={requestCompletionModeChange}
    />
  );
}
