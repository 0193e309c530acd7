import { useState } from 'react';
import { api, type WorkspaceMember } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast, useFailureAlert } from '@/ui/feedback';
import { useNow } from '@/ui/hooks/useNow';
import { useLeaveGoneWorkspace } from '../parts/useLeaveGoneWorkspace';
import { useOneAction } from '../parts/useOneAction';
import { memberUserId } from '../settings/rules/overview';
import { ActionRow } from './ActionRow';
import { DeleteSheet } from './DeleteSheet';
import { NewOwnerSheet } from './NewOwnerSheet';
import { confirmsName, heirs, type OwnershipTransferOffer, offeredTo } from './rules/offer';

/** How long a deleted workspace can be restored. */
export const WORKSPACE_DELETION_GRACE_DAYS = 30;

type Props = {
  workspaceId: string;
  workspaceName: string;
  members?: WorkspaceMember[];
  currentUserId: string;
  pendingTransfer?: OwnershipTransferOffer | null;
  onChanged?: () => Promise<void>;
};

/** What only the owner can do: hand the workspace over, or delete it. */
export function WorkspaceOwnerActions(props: Props) {
  const { workspaceId, workspaceName, members = [], currentUserId, pendingTransfer, onChanged } = props;
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const tellFailure = useFailureAlert();
  const leaveGoneWorkspace = useLeaveGoneWorkspace();
  const { busy, run } = useOneAction();
  const [sheet, setSheet] = useState<'owner' | 'delete' | null>(null);

  const failureTitle = t('workspaceSettings.errors.actionFailed');
  const failed = (error: unknown) => tellFailure(failureTitle, error, t('workspaceSettings.errors.tryAgain'));
  const nameOf = (member: WorkspaceMember | undefined) =>
    member?.user?.fullName || member?.user?.email || t('workspaceSettings.fallback.user');

  const targets = heirs(members, currentUserId);
  const pendingId = offeredTo(pendingTransfer, useNow());
  const waiting = t('workspaceLifecycle.transfer.pending', {
    name: nameOf(members.find((member) => memberUserId(member) === pendingId)),
  });
  const cancel = { text: t('common.cancel'), style: 'cancel' as const };

  const transferTo = (member: WorkspaceMember) =>
    void run('transfer', {
      call: () => api.requestOwnershipTransfer(workspaceId, memberUserId(member)),
      done: () => {
        setSheet(null);
        showToast(t('workspaceLifecycle.transfer.success'));
        return onChanged?.();
      },
      failed,
    });

  const cancelTransfer = () =>
    void run('transfer', {
      call: () => api.cancelOwnershipTransfer(workspaceId),
      done: () => {
        showToast(t('workspaceLifecycle.transfer.cancelled'));
        return onChanged?.();
      },
      failed,
    });

  const askToWithdraw = () =>
    showAlert(t('workspaceLifecycle.transfer.title'), waiting, [
      cancel,
      { text: t('workspaceLifecycle.transfer.cancel'), style: 'destructive', onPress: cancelTransfer },
    ]);

  const askToOffer = (member: WorkspaceMember) =>
    showAlert(
      t('workspaceLifecycle.transfer.confirmTitle'),
      t('workspaceLifecycle.transfer.confirmMessage', { name: nameOf(member), workspace: workspaceName }),
      [
        cancel,
        {
          text: t('workspaceLifecycle.transfer.action'),
          style: 'destructive',
          onPress: () => transferTo(member),
        },
      ],
    );

  const deleteWorkspace = (typed: string) => {
    if (!confirmsName(typed, workspaceName)) {
      showAlert(failureTitle, t('workspaceLifecycle.delete.mismatch'));
      return;
    }
    void run('delete', {
      call: () => api.deleteWorkspace(workspaceId, typed.trim()),
      done: () => {
        setSheet(null);
        showToast(t('workspaceLifecycle.delete.success'));
        return leaveGoneWorkspace();
      },
      failed,
    });
  };

  return (
    <>
      <ActionRow
        icon={pendingId ? 'hourglass-outline' : 'swap-horizontal'}
        title={t('workspaceLifecycle.transfer.title')}
        hint={pendingId ? waiting : t('workspaceLifecycle.transfer.hint')}
        onPress={pendingId ? askToWithdraw : () => setSheet('owner')}
      />
      <ActionRow
        isDangerous
        icon="trash-outline"
        title={t('workspaceLifecycle.delete.title')}
        hint={t('workspaceLifecycle.delete.hint', { days: WORKSPACE_DELETION_GRACE_DAYS })}
        onPress={() => setSheet('delete')}
      />
      {sheet === 'owner' && (
        <NewOwnerSheet
          members={targets}
          isBusy={busy !== ''}
          onChoose={askToOffer}
          onClose={() => setSheet(null)}
        />
      )}
      {sheet === 'delete' && (
        <DeleteSheet
          workspaceName={workspaceName}
          others={targets.length}
          days={WORKSPACE_DELETION_GRACE_DAYS}
          isBusy={busy !== ''}
          onDelete={deleteWorkspace}
          onClose={() => setSheet(null)}
        />
      )}
    </>
  );
}
