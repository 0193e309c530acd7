/*
 * Lists the teams and hands all rows the same `useTeamActions` result. Because that state is held
 * here, above the rows, only one editor can be open in the whole list. `canManage` chooses the
 * help text, the text for an empty list, and whether rows get their buttons.
 */
import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';
import { EmptyState } from '@/ui/widgets';
import { useShare } from '../ShareContext';
import { TeamBlock } from './TeamBlock';
import { teamRows } from './team-rows';
import { useTeamActions } from './useTeamActions';

/** Shares with whole teams. Users who don't manage teams only see which ones have access. */
export function TeamShareTab() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Without team data the empty object leads to no rows and to the view for people who don't
  // manage teams.
  const { teams = {} } = useShare().lists;
  const actions = useTeamActions();
  const rows = teamRows(teams);
  const isManager = teams.canManage === true;
  return (
    <>
      <Text style={[styles.help, { color: colors.muted }]}>
        {t(isManager ? 'teamShare.help' : 'teamShare.readOnly')}
      </Text>
      {rows.map((row) => (
        <TeamBlock key={row.id} row={row} isManager={isManager} actions={actions} />
      ))}
      {rows.length === 0 && <EmptyState text={t(`teamShare.empty.${isManager ? 'manage' : 'view'}`)} />}
    </>
  );
}

const styles = StyleSheet.create({ help: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 } });
