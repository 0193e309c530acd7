/*
 * Gives the people tab its write operations on one shared resource: saving a person's rights,
 * removing a person, and inviting by e-mail, with resending and revoking of invitations. The
 * server calls are wrapped in a function and handed to `actions.mutate` with a translated success
 * text; removing and revoking first go through `confirm`. The rights of a person who already has a
 * share are read again just before they are written, so the edit is laid over what the server
 * holds then.
 */
import { api, type Invitation } from '@/data/api';
import { resetAppDataCache } from '@/data/app-data';
import { patiently } from '@/data/connection/patiently';
import { listedInvitationId } from '@/data/people/listed-invitation';
import { endShare } from '@/data/people/shares';
import { typedEmail } from '@/data/people/typed-email';
import type { ResourceAction, ResourceType } from '@/data/records';
import { clearResourceCaches } from '@/data/resource-caches';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { type RightsEdit, withEdit, withLinkedPermissions } from '../permissions';
import { useShare } from '../ShareContext';
import { isBareAddress, personBehind, personId } from './directory';
import type { ListedPerson } from './listing';

/** Others have removed the person: a share would bring them back. Reported like the server's 404. */
class NotListed extends Error {
  readonly status = 404;
}

/** What can be done with the people of a resource that is shared. */
export function usePeopleActions() {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const { setup, props, lists, people, actions, confirm, dropShare } = useShare();
  const { own, workspaceId, canAssign, keepsAssignment } = setup;
  // Both are optional in the setup. The casts rely on these actions being used only for a saved
  // resource of a known type.
  const [type, id] = [setup.type as ResourceType, setup.id as string];
  // Assignment is touched only if the caller gave an `onSave` and the user may assign. Otherwise
  // only the share changes.
  const storesPeople = keepsAssignment && canAssign;
  const linked = (keys: readonly ResourceAction[]) => withLinkedPermissions(type, own, keys);

  async function remove(person: ListedPerson) {
    // Read before the share is ended, so a failed read rejects while nothing has been changed yet.
    const assigned = storesPeople ? await people.readNow() : [];
    // For a bare address both share steps are skipped, and only the assignment can be removed.
    if (!isBareAddress(person.id)) {
      await endShare(type, id, person.id);
      dropShare(person.id);
    }
    // Access that comes through the project is taken away only if the caller allows it; an absent
    // prop counts as no.
    const isOffProject = person.isInherited && props.allowInheritedRemoval === true;
    if (storesPeople) await people.remove(person.id, isOffProject, assigned);
    resetAppDataCache();
    clearResourceCaches();
  }

  async function readRights(person: ListedPerson): Promise<readonly ResourceAction[]> {
    const shares = await patiently(() => api.getResourceShares(type, id));
    const share = shares.find((each) => personId(personBehind(each)) === person.id);
    // `actions` wins over `permissions`, even when it is an empty list. A person without a share
    // holds nothing.
    return share?.actions ?? share?.permissions ?? [];
  }

  return {
    /** Saves a person's edited rights. If `storesPeople`, the person is assigned too. */
    saveEditor(person: ListedPerson, edit: RightsEdit) {
      const isMember = lists.members.some((member) => personId(member.user) === person.id);
      // The workspace is sent only for somebody in `lists.members`. For others the key is left out
      // altogether.
      const selectionWorkspaceId = isMember && workspaceId ? { selectionWorkspaceId: workspaceId } : {};
      const isAdded = storesPeople && !person.isAssigned;
      const work = async () => {
        const assigned = isAdded ? await people.readNow() : [];
        if (person.share) {
          const permissions = withEdit(type, own, edit, await readRights(person));
          await api.updateResourceShare(type, id, person.id, permissions);
        } else {
          // Somebody listed with access but without a share is checked again first; a person who
          // is new here needs no check. Throwing stops both the share and the assignment below.
          if (person.hasAccess && !(await people.isStillThere(person))) throw new NotListed();
          const permissions = linked(edit.keys);
          await api.shareResource(type, id, { userIds: [person.id], permissions, ...selectionWorkspaceId });
        }
        // Comes last, so that nobody is assigned if saving the rights failed.
        if (isAdded) await people.add(person.id, assigned);
      };
      const done = person.share ? 'permissionsUpdated' : 'shared';
      return actions.mutate(work, t(`resourceShare.success.${done}`), 'editor');
    },

    remove(person: ListedPerson, name: string) {
      confirm(
        t('resourceShare.remove.title'),
        t('resourceShare.remove.personMessage', { name }),
        t('resourceShare.remove.action'),
        () => void actions.mutate(() => remove(person), t('resourceShare.success.removed')),
      );
    },

    /** Shares by e-mail address: at once if it has an account, otherwise by an invitation. */
    async inviteByEmail(text: string, keys: readonly ResourceAction[]): Promise<boolean> {
      const email = typedEmail(text);
      if (!email) {
        showAlert(t('resourceShare.errors.invalidEmail'), t('resourceShare.errors.invalidEmailMessage'));
        return false;
      }
      const work = () => api.shareResource(type, id, { email, permissions: linked(keys) });
      return actions.mutate(work, t('resourceShare.success.shareOrInviteCreated'), 'invite');
    },

    resend(invitation: Invitation) {
      const work = () => api.resendShareInvitation(type, id, listedInvitationId(invitation));
      return actions.mutate(work, t('resourceShare.success.invitationResent'));
    },

    revoke(invitation: Invitation) {
      const work = () => api.revokeShareInvitation(type, id, listedInvitationId(invitation));
      confirm(
        t('resourceShare.revoke.title'),
        t('resourceShare.revoke.message'),
        t('resourceShare.revoke.action'),
        () => void actions.mutate(work, t('resourceShare.success.invitationRevoked')),
      );
    },
  };
}

export type PeopleActions = ReturnType<typeof usePeopleActions>;
