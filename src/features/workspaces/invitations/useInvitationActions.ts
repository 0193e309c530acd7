import { api, type Invitation } from '@/data/api';
import { codeOf } from '@/data/connection/failure';
import type { Id } from '@/data/records';
import { useAppAlert, useAppToast, useFailureAlert } from '@/ui/feedback';
import { useWorkspace } from '@/ui/workspace';
import { useOneAction } from '../parts/useOneAction';
import type { Invitations } from './invitations-store';
import { ownInvitationId } from './rules/held';
import type { Row } from './rules/rows';
import { useVerification } from './useVerification';

export type RowActions = { accept?: () => void; resend?: () => void; cancel?: () => void };

type Action = {
  call: () => Promise<unknown>;
  success: string;
  /** Runs before the success message. */
  followUp?: () => unknown;
  /** Runs if the server no longer knows the invitation. */
  whenGone?: () => unknown;
};

const GONE = 'Bu davet iptal edilmiş, süresi dolmuş veya daha önce yanıtlanmış olabilir. Liste yenilendi.';

/** What the user does with one invitation or request at a time. */
export function useInvitationActions(invitations: Invitations) {
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const tellFailure = useFailureAlert();
  const { refreshWorkspaces } = useWorkspace();
  const { busy, run } = useOneAction();
  const verification = useVerification(run);
  const reload = () => invitations.load({ refresh: true });

  async function explain(error: unknown, whenGone?: () => unknown) {
    const code = codeOf(error);
    if (code === 'INVITATION_NOT_FOUND') {
      await reload();
      await whenGone?.();
      showAlert('Davet bulunamadı', GONE);
    } else if (code === 'EMAIL_VERIFICATION_REQUIRED') await verification.sendForInvitation();
    else tellFailure('İşlem tamamlanamadı', error, 'Lütfen tekrar deneyin.');
  }

  const runAction = (key: string, { call, success, followUp, whenGone }: Action) =>
    void run(key, {
      call: async () => {
        await call();
        await followUp?.();
      },
      done: () => {
        showToast(success);
        return reload();
      },
      failed: (error) => explain(error, whenGone),
    });

  const ask = (title: string, message: string, onPress: () => void) =>
    showAlert(title, message, [
      { text: 'Vazgeç', style: 'cancel' },
      { text: 'İptal Et', style: 'destructive', onPress },
    ]);

  function receivedToWorkspace(key: string, invitation: Invitation): RowActions {
    const respond = (answer: 'accept' | 'decline') =>
      api.respondToWorkspaceInvitation(ownInvitationId(invitation), answer);
    const leaveOut = () => invitations.leaveOut(invitation, false);
    return {
      accept: () =>
        runAction(key, {
          call: () => respond('accept'),
          success: 'Workspace daveti kabul edildi',
          followUp: () => {
            leaveOut();
            return refreshWorkspaces();
          },
          // The invitation may be gone because an earlier try has accepted it and only the answer was lost.
          whenGone: refreshWorkspaces,
        }),
      cancel: () =>
        runAction(key, {
          call: () => respond('decline'),
          success: 'Workspace daveti reddedildi',
          followUp: leaveOut,
        }),
    };
  }

  function receivedToContent(key: string, invitation: Invitation): RowActions {
    const respond = (answer: 'accept' | 'decline', success: string) => () =>
      runAction(key, {
        call: () => {
          const type = invitation.invitationType || invitation.type;
          return api.respondToResourceInvitation(ownInvitationId(invitation), type, answer);
        },
        success,
        followUp: () => invitations.leaveOut(invitation, true),
      });
    return {
      accept: respond('accept', 'Davet kabul edildi'),
      cancel: respond('decline', 'Davet reddedildi'),
    };
  }

  function sentToWorkspace(key: string, invitation: Invitation, workspaceId: Id): RowActions {
    const id = ownInvitationId(invitation);
    const revoke = () =>
      runAction(key, {
        call: () => api.revokeWorkspaceInvitation(workspaceId, id),
        success: 'Workspace daveti iptal edildi',
      });
    const question = `${invitation.email || 'Bu adres'} için gönderilen workspace daveti iptal edilsin mi?`;
    return {
      resend: () =>
        runAction(key, {
          call: () => api.resendWorkspaceInvitation(workspaceId, id),
          success: 'Davet yeniden gönderildi',
        }),
      cancel: () => ask('Daveti iptal et', question, revoke),
    };
  }

  function sentToContent(key: string, invitation: Invitation): RowActions {
    const { resource } = invitation;
    if (!resource) return {};
    const id = ownInvitationId(invitation);
    return {
      resend: () =>
        runAction(key, {
          call: () => api.resendShareInvitation(resource.type, resource.id, id),
          success: 'Davet yeniden gönderildi',
        }),
      cancel: () =>
        runAction(key, {
          call: () => api.revokeShareInvitation(resource.type, resource.id, id),
          success: 'Davet iptal edildi',
        }),
    };
  }

  function actionsOf({ key, source }: Row): RowActions {
    if (source?.kind === 'friend') {
      const { id, user } = source.request;
      const cancel = () =>
        runAction(key, {
          call: () => api.cancelFriendRequest(id),
          success: 'Arkadaşlık isteği iptal edildi',
        });
      const question = `${user.fullName || 'Bu kullanıcı'} için gönderilen istek iptal edilsin mi?`;
      return { cancel: () => ask('İsteği iptal et', question, cancel) };
    }
    if (source?.invitation.status !== 'pending') return {};
    const { invitation } = source;
    if (source.kind === 'workspace-received') return receivedToWorkspace(key, invitation);
    if (source.kind === 'received') return receivedToContent(key, invitation);
    if (source.kind === 'workspace') return sentToWorkspace(key, invitation, source.workspaceId);
    return sentToContent(key, invitation);
  }

  return { busy, actionsOf, sendVerificationEmail: verification.send };
}
