import { useEffect, useEffectEvent } from 'react';
import {
  api,
  type Friend,
  type Invitation,
  type ResourceShare,
  type TeamShareData,
  type WorkspaceMember,
} from '@/data/api';
import { readInherited, readPeople } from '@/data/people/shares';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { shareErrorKey } from './errors';
import { personBehind, personId } from './people/directory';
import type { ShareSetup } from './setup';

type CreatableWorkspace = Awaited<ReturnType<typeof api.getCreatableWorkspaces>>[number];

export type ShareLists = {
  friends: Friend[];
  shares: ResourceShare[];
  /** Who is assigned, directly and through the project. Undefined until read: the screen behind may be old. */
  assigned?: Id[];
  inherited?: Id[];
  /** Pending ones. */
  invitations: Invitation[];
  /** Active ones of the resource's company. */
  members: WorkspaceMember[];
  /** Where the resource can be moved to; undefined when that could not be read. */
  workspaces?: CreatableWorkspace[];
  /** Undefined if the resource can't be shared with teams, or if that could not be read. */
  teams?: TeamShareData;
};

const NO_LISTS: ShareLists = { friends: [], shares: [], invitations: [], members: [] };

/** Without `optional`, a refused read deletes the stored copy. */
const SIDE_READ = { optional: true };

/** For lists that the sheet can do without: a failed read gives the fallback. */
const orElse = <T>(reading: Promise<T>, fallback: T): Promise<T> => reading.catch(() => fallback);

async function readLists(setup: ShareSetup): Promise<ShareLists> {
  const { type, id, workspaceId, workspaceType, canShare, canTransfer } = setup;
  const shared = canShare && type && id ? ([type, id] as const) : null;
  const [friends, shares, assigned, inherited, invitations, members, workspaces, teams] = await Promise.all([
    setup.isExportOnly ? [] : api.getFriends(SIDE_READ),
    shared ? api.getResourceShares(...shared, SIDE_READ) : [],
    type && id ? orElse(readPeople(type, id), undefined) : undefined,
    type === 'task' && id ? orElse(readInherited(id), undefined) : undefined,
    shared ? api.getShareInvitations(...shared, SIDE_READ) : [],
    workspaceType === 'company' && workspaceId ? orElse(api.getWorkspaceMembers(workspaceId), []) : [],
    canTransfer ? orElse(api.getCreatableWorkspaces(type, SIDE_READ), undefined) : [],
    shared && workspaceId ? orElse(api.getTeamShares(...shared), undefined) : undefined,
  ]);
  return {
    friends: friends.filter((friend) => friend?.user),
    shares: Array.isArray(shares) ? shares : [],
    assigned,
    inherited,
    invitations: invitations.filter((invitation) => invitation.status === 'pending'),
    members: members.filter((member) => member?.user && member.status === 'active'),
    workspaces,
    teams: teams?.enabled ? teams : undefined,
  };
}

/** Everything that the tabs list. A failure shows an alert and keeps what was read before. */
export function useShareLists(setup: ShareSetup) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const { type, id, workspaceId, workspaceType, canShare, canTransfer } = setup;
  const again = [type, id, workspaceId, workspaceType, canShare, canTransfer].join();
  // Someone who may otherwise only export can still have the right to move.
  const when = !setup.isExportOnly || canTransfer;
  const { data, error, isLoading, reload, set } = useLoad(() => readLists(setup), { again, when });

  const tell = useEffectEvent((failure: unknown) =>
    showAlert(t('resourceShare.errors.loadFailed'), t(shareErrorKey(failure))),
  );
  useEffect(() => {
    if (error) tell(error);
  }, [error]);

  /** Removes an ended share from the list at once: refreshing the list may fail. */
  const dropShare = (id: Id) => {
    if (data) set({ ...data, shares: data.shares.filter((share) => personId(personBehind(share)) !== id) });
  };

  return {
    lists: data ?? NO_LISTS,
    hasFailed: !!error && !data,
    isLoading: isLoading && when,
    reload,
    dropShare,
  };
}
