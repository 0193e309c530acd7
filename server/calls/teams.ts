import { canManage, canSeeMembers } from '../access.ts';
import type { Api, Call } from '../calls.ts';
import { againstRule, forbidden, gone, unreadable } from '../refusals.ts';
import { notify } from '../rules/notices.ts';
import { dissolveTeam, leaveTeam } from '../rules/people/teams.ts';
import { findToManage, findWorkspace } from '../rules/people/workspaces.ts';
import type { Team } from '../store/types.ts';

const roles = ['lead', 'member'] as const;
const path = '/api/workspaces/:workspaceId/teams';

export function teamCalls(api: Api) {
  api.get(path, list);

  api.post(path, (call) => {
    const { id: workspaceId } = findToManage(call);
    const { env } = call;
    const fresh = { id: env.id(), workspaceId, members: [], createdAt: env.stamp() };
    const fields = readFields(call, { name: '', description: '', color: '#6366f1' });
    return showTeam(call, env.data.teams.put({ ...fresh, ...fields }));
  });

  api.patch(`${path}/:teamId`, (call) => {
    findToManage(call);
    const team = findTeam(call);
    return showTeam(call, call.env.data.teams.put({ ...team, ...readFields(call, team) }));
  });

  api.delete(`${path}/:teamId`, (call) => {
    findToManage(call);
    dissolveTeam(call, findTeam(call));
    return { ok: true };
  });

  api.post(`${path}/:teamId/members`, addMembers);

  api.patch(`${path}/:teamId/members/:userId`, (call) => {
    findToManage(call);
    const team = findTeam(call);
    const member = findMember(call, team);
    const role = call.body.choice('role', roles) ?? member.role;
    const members = team.members.map((row) => (row === member ? { ...row, role } : row));
    return showTeam(call, call.env.data.teams.put({ ...team, members }));
  });

  // Leads can remove the members of their team, but not each other.
  api.delete(`${path}/:teamId/members/:userId`, (call) => {
    const team = findTeam(call);
    const member = findMember(call, team);
    if (!isManager(call) && !(isLead(call, team) && member.role !== 'lead')) throw forbidden();
    return showTeam(call, leaveTeam(call, team, member.userId));
  });
}

const isManager = ({ viewer, params }: Call) => canManage(viewer.role(params.workspaceId ?? ''));
const isLead = ({ user }: Call, team: Team) =>
  team.members.some((row) => row.userId === user.id && row.role === 'lead');

function findTeam(call: Call): Team {
  const workspace = findWorkspace(call);
  const team = call.env.data.teams.get(call.params.teamId);
  if (team?.workspaceId !== workspace.id) throw gone('team');
  return team;
}

function findMember({ params }: Call, team: Team) {
  const member = team.members.find((row) => row.userId === params.userId);
  if (!member) throw gone('member');
  return member;
}

/** Managers and leads see all teams, others their own. */
function list(call: Call) {
  const { env, user, viewer } = call;
  const { id } = findWorkspace(call);
  const teams = env.data.teams.by('workspace', id);
  const leads = teams.some((team) => isLead(call, team));
  const seesAll = isManager(call) || leads;
  const isOwn = (team: Team) => team.members.some((row) => row.userId === user.id);
  const candidates = leads || canSeeMembers(viewer.role(id)) ? env.data.members.by('workspace', id) : [];
  return {
    teams: teams.filter((team) => seesAll || isOwn(team)).map((team) => showTeam(call, team)),
    canManage: isManager(call),
    candidates: candidates.map(({ userId }) => ({ userId, user: viewer.person(userId) })),
  };
}

function showTeam({ user, viewer }: Call, { id, name, description, color, members }: Team) {
  return {
    id,
    name,
    description,
    color,
    memberCount: members.length,
    myRole: members.find((row) => row.userId === user.id)?.role ?? null,
    members: members.map(({ userId, role }) => ({ userId, role, user: viewer.person(userId) })),
  };
}

function readFields({ body }: Call, present: Pick<Team, 'name' | 'description' | 'color'>) {
  const name = body.has('name') || !present.name ? body.needText('name') : present.name;
  const description = body.text('description')?.trim() ?? present.description;
  const color = body.text('color') || present.color;
  if (name.length > 80) throw againstRule('A team name has at most 80 characters.');
  if (description.length > 500) throw againstRule('The description has at most 500 characters.');
  if (!/^#[0-9a-f]{6}$/i.test(color)) throw unreadable('Please choose a colour.');
  return { name, description, color };
}

function addMembers(call: Call) {
  const { env, body, user } = call;
  const team = findTeam(call);
  const role = body.choice('role', roles) ?? 'member';
  if (!isManager(call) && !(isLead(call, team) && role === 'member')) throw forbidden();
  const inWorkspace = env.data.members.by('workspace', team.workspaceId).map((row) => row.userId);
  const known = team.members.map((row) => row.userId);
  const fresh = [...new Set(body.list('userIds'))].filter(
    (id): id is string => !known.includes(id as string),
  );
  if (fresh.some((id) => !inWorkspace.includes(id))) {
    throw againstRule('Only members of the workspace can join a team.');
  }
  const members = [...team.members, ...fresh.map((userId) => ({ userId, role }))];
  notify(call, fresh, {
    type: 'team_added',
    title: 'New team',
    body: `${user.fullName} added you to the team “${team.name}”.`,
    data: { workspaceId: team.workspaceId },
  });
  return showTeam(call, env.data.teams.put({ ...team, members }));
}
