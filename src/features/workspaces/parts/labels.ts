import { useTranslation } from '@/i18n';

/** The words for a role, and for the state of a membership or of an invitation's mail. */
export function useLabels() {
  const { t } = useTranslation();
  return {
    role: (role: string | undefined): string =>
      role
        ? t(`workspaceSettings.roles.${role}`, { defaultValue: role })
        : t('workspaceSettings.fallback.member'),
    state: (state: string): string => t(`workspaceSettings.status.${state}`, { defaultValue: state }),
  };
}
