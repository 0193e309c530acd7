import { Fragment } from 'react';
import { useTranslation } from '@/i18n';
import { useReview } from '../ConsoleContext';
import { Empty } from '../list/Empty';
import { memberKey } from '../rules/settings';
import { MemberRow } from './MemberRow';
import { Divider, Panel, SectionTitle } from './Panel';

export function Members() {
  const { t } = useTranslation();
  const members = useReview((review) => review?.members) ?? [];
  return (
    <>
      <SectionTitle text={t('projectAdmin.tabs.members')} count={members.length} />
      {members.length === 0 ? (
        <Empty icon="people-outline" text={t('projectAdmin.empty.members')} />
      ) : (
        <Panel>
          {members.map((member, index) => (
            <Fragment key={memberKey(member)}>
              {index > 0 && <Divider />}
              <MemberRow member={member} />
            </Fragment>
          ))}
        </Panel>
      )}
    </>
  );
}
