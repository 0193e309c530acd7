import { canManage } from '../access.ts';
import { idOf } from '../body.ts';
import type { Api, Call } from '../calls.ts';
import { againstRule, Refusal } from '../refusals.ts';
import { nameOf } from '../rules/changes.ts';
import { notify } from '../rules/notices.ts';
import { find, touch } from '../rules/records.ts';
import { kindIn } from '../rules/resource-kind.ts';
import { findToShare, readRights } from '../rules/sharing.ts';
import type { Content, Team, TeamShare } from '../store/types.ts';

const path = '/api/resources/:resourceType/:resourceId/team-shares';

export function teamShareCalls(api: Api) {
  api.get(path, (call) => {
    return showAll(call, find(call, kindIn(call.params.resourceType), call.params.resourceId));
  });

  api.post(path, (call) => {
    const record = findToManage(call);
    const rights = readRights(call, record);
    const teams = readTeams(call, record);
    const shareOf = (teamId: string) => record.teamShares.find((share) => share.teamId === teamId);
    const fresh = teams.filter((team) => !shareOf(team.id));
    const wanted = teams.map(({ id }): TeamShare => {
      const { rights: held = [], overrides = {} } = shareOf(id) ?? {};
      return { teamId: id, rights: [...new Set([...held, ...rights])], overrides };
    });
    const others = record.teamShares.filter((share) => !teams.some((team) => team.id === share.teamId));
    const teamShares = [...others, ...wanted];
    const after = touch<Content>(call, record, { teamShares }, 'shared');
    tell(call, after, fresh);
    return showAll(call, after);
  });

  api.patch(`${path}/:teamId`, (call) =>
    change(call, (share, record) => ({ ...share, rights: readRights(call, record, share.rights) })),
  );

  api.delete(`${path}/:teamId`, (call) => change(call, () => null, 'unshared'));

  api.put(`${path}/:teamId/members/:userId`, (call) =>
    change(call, (share, record) => {
      const { userId = '' } = call.params;
      const isMember = call.env.data.teams.get(share.teamId)?.members.some((row) => row.userId === userId);
      if (!isMember)
        throw againstRule('This person is not in the team any more.', 'INVALID_SHARE_RECIPIENTS');
      const rights = readRights(call, record, share.overrides[userId] ?? share.rights);
      return { ...share, overrides: { ...share.overrides, [userId]: rights } };
    }),
  );

  api.delete(`${path}/:teamId/members/:userId`, (call) =>
    change(call, (share) => {
      const { [call.params.userId ?? '']: _, ...overrides } = share.overrides;
      return { ...share, overrides };
    }),
  );
}

/** Changes the record's share with the team in the path. If `replace` returns null, the share ends. */
function change(
  call: Call,
  replace: (share: TeamShare, record: Content) => TeamShare | null,
  action: 'updated' | 'unshared' = 'updated',
) {
  const record = findToManage(call);
  const share = record.teamShares.find((row) => row.teamId === call.params.teamId);
  if (!share) throw new Refusal(404, 'TEAM_SHARE_NOT_FOUND', 'This is not shared with that team any more.');
  const next = replace(share, record);
  const teamShares = record.teamShares.flatMap((row) => (row !== share ? [row] : next ? [next] : []));
  return showAll(call, touch<Content>(call, record, { teamShares }, action));
}

const mayManage = ({ env, viewer }: Call, { workspaceId }: Content) =>
  env.data.workspaces.get(workspaceId)?.type === 'company' && canManage(viewer.role(workspaceId));

function findToManage(call: Call): Content {
  const record = findToShare(call);
  if (mayManage(call, record)) return record;
  throw new Refusal(403, 'TEAM_SHARE_FORBIDDEN', 'Only admins of the workspace can share with teams.');
}

function readTeams({ env, body }: Call, { workspaceId }: Content): Team[] {
  const teams = [...new Set(body.list('teamIds')?.map((id) => env.data.teams.get(idOf(id))))];
  const known = teams.filter((team) => team?.workspaceId === workspaceId) as Team[];
  if (known.length === 0 || known.length < teams.length)
    throw againstRule('This team does not exist in the workspace.', 'INVALID_SHARE_TEAMS');
  return known;
}

/** Notifies the members of newly added teams. Sharing a task notifies nobody: only assigning does. */
function tell(call: Call, record: Content, teams: Team[]) {
  if (record.kind === 'task') return;
  notify(
    call,
    teams.flatMap((team) => team.members.map((member) => member.userId)),
    {
      type: 'resource_shared',
      title: `A ${record.kind} was shared with your team`,
      body: `${call.user.fullName} shared “${nameOf(record)}” with you.`,
      about: record,
    },
  );
}

function showAll(call: Call, record: Content) {
  const { env, viewer } = call;
  const isManager = mayManage(call, record);
  const teams = isManager ? env.data.teams.by('workspace', record.workspaceId) : [];
  return {
    enabled: env.data.workspaces.get(record.workspaceId)?.type === 'company',
    canManage: isManager,
    teams: teams.map(({ id, name, description, color, members }) => {
      const myRole = members.find((row) => row.userId === viewer.userId)?.role ?? null;
      return { id, name, description, color, memberCount: members.length, myRole };
    }),
    shares: record.teamShares.flatMap((share) => {
      const team = env.data.teams.get(share.teamId);
      return team ? [showTeamShare(call, share, team)] : [];
    }),
  };
}

const showTeamShare = (
  { viewer }: Call,
  { rights, overrides }: TeamShare,
  { id, name, color, members }: Team,
) => ({
  teamId: id,
  team: { name, color },
  actions: rights,
  members: members.map(({ userId, role }) => ({
    userId,
    user: viewer.person(userId),
    role,
    hasOverride: userId in overrides,
    actions: overrides[userId] ?? rights,
  })),
});
