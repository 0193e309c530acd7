import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { Section } from '../../parts/Section';
import { accessOf, type Settings } from '../rules/overview';
import { InvitationForm } from './InvitationForm';
import type { InvitationFormState } from './useInvitationForm';

type Props = { settings: Settings; form: InvitationFormState; isBusy: boolean };

/** Stands above the members' rows, with the form that invites more of them. */
export function MembersHeading({ settings, form, isBusy }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { canViewMembers, canManageInvitations } = accessOf(settings);
  return (
    <Section
      title={t(canViewMembers ? 'workspaceSettings.members.title' : 'workspaceSettings.members.inviteTitle')}
      subtitle={
        canViewMembers
          ? t('workspaceSettings.members.count', { count: settings.members.length })
          : t('workspaceSettings.members.inviteSubtitle')
      }
      action={
        canManageInvitations && (
          <HeaderButton
            icon={form.isOpen ? 'close' : 'person-add-outline'}
            label={t('workspaceSettings.accessibility.toggleInvitation')}
            color={colors.primary}
            expanded={form.isOpen}
            onPress={form.toggle}
          />
        )
      }
    >
      {canManageInvitations && form.isOpen && <InvitationForm form={form} isBusy={isBusy} />}
    </Section>
  );
}
