/*
 * Draws one member with role and status and, for a user who may manage members, the controls to
 * change the role or remove the person. Tapping the role calls `toggle`, and the parent answers
 * with a new `isExpanded`, which shows the role tabs below. The row changes nothing itself: all
 * requests go through `actions`.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { WorkspaceMember } from '@/data/api';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { useLabels } from '../../parts/labels';
import { PersonRow } from '../../parts/PersonRow';
import { RoleTabs } from './RoleTabs';
import type { MemberActions } from './useMembers';

type Props = {
  member: WorkspaceMember;
  /**
   * Also needed for the tabs, so an expanded row loses them as soon as the right is gone. The
   * owner gets neither the role button nor the remove button, even with this right.
   */
  canManage: boolean;
  /**
   * Held by the parent, because the list unmounts rows that are scrolled far away and local state
   * would be lost with them.
   */
  isExpanded: boolean;
  isBusy: boolean;
  actions: MemberActions;
};

export function MemberRow({ member, canManage, isExpanded, isBusy, actions }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const labels = useLabels();
  // An empty name gets the fallback too, not just an absent one. A missing `status` further down
  // counts as 'active'.
  const name = member.user?.fullName || t('workspaceSettings.fallback.user');
  // The translated text for display. The `role` in the tabs' `onChange` is a different variable:
  // the newly chosen role, which is passed to `giveRole`.
  const role = labels.role(member.role);
  return (
    <View style={[styles.member, { borderBottomColor: colors.borderSoft }]}>
      <PersonRow
        user={member.user}
        size={42}
        name={name}
        detail={`${role} · ${labels.state(member.status ?? 'active')}`}
      >
        {canManage && member.role !== 'owner' && (
          <>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t('workspaceSettings.accessibility.changeRole', { name })}
              aria-expanded={isExpanded}
              hitSlop={8}
              onPress={() => actions.toggle(member)}
              style={styles.role}
            >
              <Text style={[styles.roleText, { color: colors.primary }]}>{role}</Text>
              <Ionicons name={isExpanded ? 'chevron-up' : 'chevron-down'} size={14} color={colors.primary} />
            </Pressable>
            <HeaderButton
              icon="person-remove-outline"
              label={t('workspaceSettings.accessibility.removeMember')}
              color={colors.danger}
              onPress={() => actions.askToRemove(member)}
            />
          </>
        )}
      </PersonRow>
      {isExpanded && canManage && (
        <RoleTabs value={member.role} disabled={isBusy} onChange={(role) => actions.giveRole(member, role)} />
      )}
    </View>
  );
}

/**
 * The role button is at least 38 high, and its `hitSlop` of 8 on each side makes the touch area at
 * least 54.
 */
const styles = StyleSheet.create({
  member: { borderBottomWidth: StyleSheet.hairlineWidth },
  role: { flexDirection: 'row', alignItems: 'center', gap: 3, minHeight: 38, paddingHorizontal: spacing.xs },
  roleText: { fontFamily: fonts.semibold, fontSize: 13 },
});
