import { View } from 'react-native';
import type { TeamRole } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { ChoiceTabs } from '../parts/ChoiceTabs';
import { PersonRow } from '../parts/PersonRow';
import type { TeamMember } from './rules/people';

const ROLES = ['lead', 'member'] as const;

type Props = {
  member: TeamMember;
  name: string;
  canManage: boolean;
  isBusy: boolean;
  onRole: (role: TeamRole) => void;
  onRemove?: () => void;
};

/** One member of a team. Managers can change the role, others only see it. */
export function TeamMemberRow({ member, name, canManage, isBusy, onRole, onRemove }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const label = (role: TeamRole) => t(`workspaceTeams.roles.${role}`);
  return (
    <View>
      <PersonRow user={member.user} size={34} name={name} detail={canManage ? undefined : label(member.role)}>
        {onRemove && (
          <HeaderButton
            icon="person-remove-outline"
            label={t('workspaceTeams.accessibility.removeMember', { name })}
            color={colors.danger}
            disabled={isBusy}
            onPress={onRemove}
          />
        )}
      </PersonRow>
      {canManage && (
        <ChoiceTabs
          choices={ROLES.map((role) => [role, label(role)] as const)}
          value={member.role}
          label={t('workspaceTeams.accessibility.changeRole', { name })}
          disabled={isBusy}
          onChange={onRole}
        />
      )}
    </View>
  );
}
