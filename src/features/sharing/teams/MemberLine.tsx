/*
 * Draws one team member with their role, their rights and whether those are their own, and gives a
 * manager a button that opens the rights editor below the line. Which editor is open is kept in
 * `actions`, so opening this one closes another that was open. Saving there sets rights for this
 * member alone, and a member who has such rights can also be put back to the team's.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { TeamShare } from '@/data/api';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Button, UserAvatar } from '@/ui/widgets';
import { IconButton } from '../look/IconButton';
import { PermissionIcons } from '../look/PermissionIcons';
import { Editor } from './Editor';
import type { TeamActions } from './useTeamActions';

/**
 * A share may come without members, so undefined has to be taken out before the element type can
 * be read.
 */
type Member = NonNullable<TeamShare['members']>[number];
type Props = { teamId: Id; member: Member; isManager: boolean; actions: TeamActions };

/** One member of a team, who may have rights of their own in place of the team's. */
export function MemberLine({ teamId, member, isManager, actions }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { userId, user, role, hasOverride } = member;
  // With `||` an empty full name also falls through to the e-mail address, and an empty address to
  // the general word.
  const name = user?.fullName || user?.email || t('resourceShare.user');
  // Both ids have to match. While the team's own editor is open its `userId` is undefined, so this
  // stays false.
  const isOpen = actions.isOpen(teamId, userId);
  // A fragment makes the line and its editor separate children of the member list, so the list's
  // gap also falls between them.
  return (
    <>
      <View style={styles.line}>
        <UserAvatar user={user ?? name} size={30} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
            {name}
          </Text>
          <View style={styles.facts}>
            {role === 'lead' && (
              <Text style={[styles.meta, { color: colors.muted }]}>{t('teamShare.lead')}</Text>
            )}
            <PermissionIcons keys={member.actions} />
            <Text
              style={[
                styles.meta,
                { color: colors.muted },
                hasOverride && [styles.own, { color: colors.warning }],
              ]}
            >
              {t(hasOverride ? 'teamShare.custom' : 'teamShare.inherited')}
            </Text>
          </View>
        </View>
        {isManager && (
          <IconButton
            icon="options-outline"
            label={t('teamShare.accessibility.editMember', { name })}
            isOn={isOpen}
            disabled={actions.isBusy}
            onPress={() => actions.openEditor(teamId, userId, member.actions)}
          />
        )}
      </View>
      {isOpen && (
        <Editor actions={actions} onSave={() => actions.saveMember(teamId, userId)}>
          {hasOverride && (
            <Button
              label={t('teamShare.useTeamPermissions')}
              disabled={actions.isBusy}
              onPress={() => actions.resetMember(teamId, userId)}
            />
          )}
        </Editor>
      )}
    </>
  );
}

/**
 * `texts` takes the width that the avatar and the button leave, which is what makes a long name
 * end in one line.
 */
const styles = StyleSheet.create({
  line: { minHeight: 46, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  name: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  facts: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: spacing.sm },
  meta: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16 },
  own: { fontFamily: fonts.bold },
});
