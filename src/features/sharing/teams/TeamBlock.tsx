/*
 * Shows one team with a manager's buttons, and below it the team's rights editor and its members.
 * Pressing a team that has a share folds its members in or out; without a share, a press opens the
 * editor for a manager and does nothing for others. The same editor serves for sharing and for
 * changing rights, and `saveTeam` tells the two apart by the row's share.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { IconButton } from '../look/IconButton';
import { Editor } from './Editor';
import { MemberLine } from './MemberLine';
import { TeamLine } from './TeamLine';
import type { TeamRow } from './team-rows';
import type { TeamActions } from './useTeamActions';

type Props = { row: TeamRow; isManager: boolean; actions: TeamActions };

/** A team with its buttons. A team that has access also lists its members. */
export function TeamBlock({ row, isManager, actions }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { id, share } = row;
  const isExpanded = actions.isExpanded(id);
  // `teamRows` gives an empty string for a team without a name, so this needs `||` and not `??`.
  const name = row.name || t('teamShare.team');
  // Leaving out the user id means the team itself. Without a share there are no held rights, so
  // the editor starts with "view" alone.
  const edit = () => actions.openEditor(id, undefined, share?.actions);
  // Undefined makes `TeamLine` disable itself.
  const press = share ? () => actions.toggleExpanded(id) : isManager ? edit : undefined;
  // A missing member list is treated like an empty one and shows the text for no members.
  const members = share?.members ?? [];
  return (
    <View style={styles.block}>
      <View style={styles.line}>
        <TeamLine row={row} name={name} isExpanded={isExpanded} onPress={press} />
        {isManager && share && (
          <IconButton
            icon="remove-circle-outline"
            label={t('teamShare.accessibility.removeTeam', { name })}
            tone="danger"
            disabled={actions.isBusy}
            onPress={() => actions.confirmRemove(row)}
          />
        )}
        {isManager && (
          <IconButton
            icon={share ? 'create-outline' : 'share-social-outline'}
            label={t('teamShare.accessibility.editTeam', { name })}
            isOn={actions.isOpen(id)}
            disabled={actions.isBusy}
            onPress={edit}
          />
        )}
      </View>
      {actions.isOpen(id) && <Editor actions={actions} onSave={() => actions.saveTeam(row)} />}
      {share && isExpanded && (
        <View style={styles.members}>
          {members.map((member) => (
            <MemberLine
              key={member.userId}
              teamId={id}
              member={member}
              isManager={isManager}
              actions={actions}
            />
          ))}
          {members.length === 0 && (
            <Text style={[styles.none, { color: colors.muted }]}>{t('teamShare.noMembers')}</Text>
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  members: { marginLeft: 26, gap: spacing.sm },
  none: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
