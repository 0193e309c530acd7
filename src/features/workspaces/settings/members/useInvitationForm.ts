import { useState } from 'react';
import { api } from '@/data/api';
import { typedEmail } from '@/data/people/typed-email';
import type { WorkspaceRole } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { useUnsentInvitation } from '@/ui/hooks/useUnsentInvitation';
import type { ChangeWorkspace } from '../../parts/useWorkspaceChange';

/** The address and role of the next invitation. Closing the form keeps them. */
export function useInvitationForm(workspaceId: string, change: ChangeWorkspace) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const [isOpen, setIsOpen] = useState(false);
  const invitation = useUnsentInvitation<WorkspaceRole>(`workspace:${workspaceId}`, 'member');

  async function send() {
    const { email: text, choice: role } = invitation;
    const email = typedEmail(text);
    if (!email) {
      showAlert(
        t('workspaceSettings.errors.invalidEmail'),
        t('workspaceSettings.errors.invalidEmailMessage'),
      );
      return;
    }
    const isSent = await change({
      call: () => api.createWorkspaceInvitation(workspaceId, { email, role }),
      success: t('workspaceSettings.success.invitationSent'),
    });
    if (!isSent) return;
    invitation.clearSent(text);
    setIsOpen(false);
  }

  return { isOpen, toggle: () => setIsOpen(!isOpen), invitation, send };
}

export type InvitationFormState = ReturnType<typeof useInvitationForm>;
