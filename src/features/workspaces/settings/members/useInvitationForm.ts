import { useState } from 'react';
import { api } from '@/data/api';
import { typedEmail } from '@/data/people/typed-email';
import type { WorkspaceRole } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import type { ChangeWorkspace } from '../../parts/useWorkspaceChange';

/** The address and role of the next invitation. Closing the form keeps them. */
export function useInvitationForm(workspaceId: string, change: ChangeWorkspace) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const [isOpen, setIsOpen] = useState(false);
  const [text, setText] = useState('');
  const [role, setRole] = useState<WorkspaceRole>('member');

  async function send() {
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
    // The next address may have been typed meanwhile.
    setText((now) => (now === text ? '' : now));
    setIsOpen(false);
  }

  return { isOpen, toggle: () => setIsOpen(!isOpen), text, setText, role, setRole, send };
}

export type InvitationFormState = ReturnType<typeof useInvitationForm>;
