import { Fragment } from 'react';
import { useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { LoadFailure } from '../look/LoadFailure';
import { SectionTitle } from '../look/SectionTitle';
import { availablePermissions } from '../permissions';
import { useShare } from '../ShareContext';
import { EmptyPeople } from './EmptyPeople';
import { InvitationRow } from './InvitationRow';
import { InviteField } from './InviteField';
import { firstRows, listPeople } from './listing';
import { NoSharingNotice } from './NoSharingNotice';
import { PersonRow } from './PersonRow';
import { usePeopleActions } from './usePeopleActions';

/** Who has access, and who could get it: hundreds in a large company, of whom only the first `drawn` are drawn. */
export function PeopleTab({ drawn }: { drawn: number }) {
  const { t } = useTranslation();
  const {
    setup,
    lists,
    hasFailed,
    reload,
    people,
    directory,
    me,
    isSelection,
    form,
    actions: running,
  } = useShare();
  const { chosen, setChosen } = form;
  const { email, setEmail, clearSent } = form.invitation;
  const actions = usePeopleActions();
  if (setup.isExportOnly) return <NoSharingNotice />;

  const canInvite = setup.canShare && !isSelection;
  const listing = listPeople({ ...lists, ...people, directory, me, isSelection });
  const { groups, invited } = firstRows(listing, drawn);
  const send = async () => {
    if (await actions.inviteByEmail(email, chosen)) clearSent(email);
  };
  const field = {
    email,
    isBusy: running.busy !== null,
    isSending: running.busy === 'invite',
    setEmail,
    send,
  };
  const offered = availablePermissions(setup.type, setup.own);

  return (
    <>
      {canInvite && <InviteField {...field} />}
      {!setup.canShare && !isSelection && <NoSharingNotice />}
      {groups.map((group, index) => (
        <Fragment key={group.key}>
          {index > 0 && <SectionTitle text={t(`resourceShare.sections.${group.key}`)} />}
          {group.people.map((person) => (
            <RecordBoundary
              key={person.id}
              record={person.person}
              draw={() => <PersonRow person={person} offered={offered} actions={actions} />}
            />
          ))}
        </Fragment>
      ))}
      {invited.length > 0 && <SectionTitle text={t('resourceShare.sections.invited')} />}
      {invited.map((invitation) => (
        <RecordBoundary
          key={invitation._id || invitation.id}
          record={invitation}
          draw={() => <InvitationRow invitation={invitation} actions={actions} />}
        />
      ))}
      {groups.length === 0 && hasFailed && (
        <LoadFailure text={t('resourceShare.errors.loadFailed')} onRetry={reload} />
      )}
      {groups.length === 0 && !hasFailed && (
        <EmptyPeople {...field} canInvite={canInvite} chips={{ offered, chosen, onChange: setChosen }} />
      )}
    </>
  );
}
