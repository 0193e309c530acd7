import { api } from '@/data/api';
import { refreshInvitationBadge } from '@/data/badges';
import { codeOf } from '@/data/connection/failure';
import { getWorkspaceState } from '@/data/workspaces';
import { useVerificationLink } from '@/features/workspaces';
import { useTranslation } from '@/i18n';
import { useWorkspace } from '@/ui/workspace';
import {
  type HomeInvitation,
  invitationFirst,
  invitationId,
  withoutInvitation,
} from '../content/home-content';
import type { HomeData } from '../content/home-data';
import type { ShowToast } from './useHomeToast';

type Reply = 'accept' | 'decline';

const send = (invitation: HomeInvitation, reply: Reply) =>
  invitation._kind === 'workspace'
    ? api.respondToWorkspaceInvitation(invitationId(invitation), reply)
    : api.respondToResourceInvitation(
        invitationId(invitation),
        invitation.invitationType || invitation.type,
        reply,
      );

const isMemberOf = (id: string | undefined) =>
  getWorkspaceState().workspaces.some((workspace) => String(workspace._id) === String(id));

export function useInvitationActions(data: HomeData, showToast: ShowToast) {
  const { t } = useTranslation();
  const { refreshWorkspaces } = useWorkspace();
  const sendVerificationLink = useVerificationLink();

  /** The invitation is answered. Loads the workspaces and the content that it may have given access to. */
  async function settle(invitation: HomeInvitation): Promise<void> {
    data.settleInvitation(invitationId(invitation));
    await refreshWorkspaces();
    void data.loadHome({ isForced: true });
    void refreshInvitationBadge();
  }

  const unverified = () => ({
    title: t('home.attention.unverified.title'),
    verified: t('home.attention.unverified.verified'),
    sent: t('home.attention.unverified.sent'),
    failed: t('home.attention.unverified.failed'),
  });

  return async function respondToInvitation(invitation: HomeInvitation, reply: Reply): Promise<void> {
    const id = invitationId(invitation);
    try {
      await data.change(withoutInvitation(id), () => send(invitation, reply));
      showToast(t(reply === 'accept' ? 'home.attention.accepted' : 'home.attention.declined'));
      if (reply === 'accept') return await settle(invitation);
      data.settleInvitation(id);
      void refreshInvitationBadge();
    } catch (error) {
      const code = codeOf(error);
      if (code !== 'INVITATION_NOT_FOUND') {
        data.accept(invitationFirst(id));
        if (code === 'EMAIL_VERIFICATION_REQUIRED') return sendVerificationLink(unverified());
        return showToast(t('home.attention.failed'));
      }
      data.accept(withoutInvitation(id));
      await settle(invitation);
      // An earlier try may have succeeded although its answer was lost.
      const hasJoined = invitation._kind === 'workspace' && isMemberOf(invitation.workspace?.id);
      showToast(t(hasJoined ? 'home.attention.accepted' : 'home.attention.failed'));
    }
  };
}
