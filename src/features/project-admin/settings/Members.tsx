/*
 * Lists the project's members in a panel, or shows a note if there are none. Up to 20 rows stand
 * directly in the panel; from 21 on they move into a scroll area of limited height.
 */
import { Fragment } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n';
import { useRowsAhead } from '@/ui/hooks/useRowsAhead';
import { useReview } from '../ConsoleContext';
import { Empty } from '../list/Empty';
import { memberKey } from '../rules/settings';
import { MemberRow } from './MemberRow';
import { Divider, Panel, SectionTitle } from './Panel';

/** A longer list scrolls by itself, so that what lies below it stays within reach. */
const MOST_IN_FULL = 20;

export function Members() {
  const { t } = useTranslation();
  const members = useReview((review) => review?.members) ?? [];
  // How many rows to draw comes from the hook; the rest of what it returns is passed on to the
  // ScrollView as props.
  const { drawn, ...scrolling } = useRowsAhead();
  // Holds only the first rows, while the heading counts all members. The line goes before each row
  // but the first.
  const rows = members.slice(0, drawn).map((member, index) => (
    <Fragment key={memberKey(member)}>
      {index > 0 && <Divider />}
      <MemberRow member={member} />
    </Fragment>
  ));
  return (
    <>
      <SectionTitle text={t('projectAdmin.tabs.members')} count={members.length} />
      {members.length === 0 ? (
        <Empty icon="people-outline" text={t('projectAdmin.empty.members')} />
      ) : (
        <Panel>
          {members.length > MOST_IN_FULL ? (
            <ScrollView nestedScrollEnabled {...scrolling} style={styles.long}>
              {rows}
            </ScrollView>
          ) : (
            rows
          )}
        </Panel>
      )}
    </>
  );
}

const styles = StyleSheet.create({ long: { maxHeight: 300 } });
