import { useTranslation } from '@/i18n';

const ROLES = ['owner', 'admin', 'member', 'guest'];
const STATES = ['active', 'pending', 'sent', 'delivered', 'failed'];

/** The words for a role, and for the state of a membership or of an invitation's mail. */
export function useLabels() {
  const { t } = useTranslation();
  return {
    role(role: string | undefined): string {
      if (!role) return t('workspaceSettings.fallback.member');
      return ROLES.includes(role) ? t(`workspaceSettings.roles.${role}`) : role;
    },
    state: (state: string): string =>
      STATES.includes(state) ? t(`workspaceSettings.status.${state}`) : state,
  };
}
