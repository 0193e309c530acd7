import { Fragment } from 'react';
import { useTranslation } from '@/i18n';
import { SectionTitle } from '../look/SectionTitle';
import { offeredPermissions } from '../permissions';
import { useShare } from '../ShareContext';
import { EmptyPeople } from './EmptyPeople';
import { InvitationRow } from './InvitationRow';
import { InviteField } from './InviteField';
import { listPeople } from './listing';
import { NoSharingNotice } from './NoSharingNotice';
import { PersonRow } from './PersonRow';
import { usePeopleActions } from './usePeopleActions';

/** Who has access, and who could get it. */
export function PeopleTab() {
  const { t } = useTranslation();
  const { setup, lists, people, directory, me, isSelection, form, actions: running } = useShare();
  const { email, setEmail, invitationKeys, setInvitationKeys } = form;
  const actions = usePeopleActions();
  if (setup.isExportOnly) return <NoSharingNotice />;

  const canInvite = setup.canShare && !isSelection;
  const { groups, invited } = listPeople({ ...lists, ...people, directory, me, isSelection });
  const send = async () => {
    if (await actions.invite(email, invitationKeys)) setEmail('');
  };
  const field = {
    email,
    isBusy: running.busy !== null,
    isSending: running.busy === 'invite',
    setEmail,
    send,
  };
  const offered = offeredPermissions(setup.type, setup.own);

  return (
    <>
      {canInvite && <InviteField {...field} />}
      {!setup.canShare && !isSelection && <NoSharingNotice />}
      {groups.map((group, index) => (
        <Fragment key={group.key}>
          {index > 0 && <SectionTitle text={t(`resourceShare.sections.${group.key}`)} />}
          {group.people.map((person) => (
            <PersonRow key={person.id} person={person} offered={offered} actions={actions} />
          ))}
        </Fragment>
      ))}
      {invited.length > 0 && <SectionTitle text={t('resourceShare.sections.invited')} />}
      {invited.map((invitation) => (
        <InvitationRow key={invitation._id || invitation.id} invitation={invitation} actions={actions} />
      ))}
      {groups.length === 0 && (
        <EmptyPeople
          {...field}
          canInvite={canInvite}
          chips={{ offered, chosen: invitationKeys, onChange: setInvitationKeys }}
        />
      )}
    </>
  );
}
