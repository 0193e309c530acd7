import { beforeEach, expect, test } from 'vitest';
import { type Device, startTestServer } from '../testing.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';
const cem = 'cem@example.com';
const zoe = 'zoe@example.com';

let server: Awaited<ReturnType<typeof startTestServer>>;
let owner: Device;
let member: Device;
let outsider: Device;
let acme: string;

beforeEach(async () => {
  server = await startTestServer({
    people: [{ email: anna }, { email: ben }, { email: cem }, { email: zoe, verified: false }],
    workspaces: [{ name: 'Acme', members: { [anna]: 'owner', [ben]: 'member' } }],
    projects: [
      { name: 'Launch', owner: anna, workspace: 'Acme', assignees: [ben], invites: { [zoe]: ['edit'] } },
    ],
    checklists: [
      { fileName: 'Doors', owner: anna, workspace: 'Acme', items: [{ text: 'Key', assignees: [ben] }] },
    ],
  });
  acme = `/api/workspaces/${server.ids.workspaces.Acme}`;
  [owner, member, outsider] = (await Promise.all([anna, ben, cem].map(server.signIn))) as [
    Device,
    Device,
    Device,
  ];
});

const outcome = async (answer: ReturnType<Device['get']>) => {
  const { status, body } = await answer;
  return status === 200 ? 200 : [status, body.code];
};
const notices = async (device: Device) =>
  (await device.get('/api/notifications')).body.items.map((row: { type: string }) => row.type);
const person = (email: string) => server.ids.people[email];

test('an invited person joins once, and not after the invitation has ended', async () => {
  const invite = (email: string) => owner.post(`${acme}/invitations`, { email, role: 'guest' });
  const { body: first } = await invite(cem);
  expect(first).toMatchObject({
    status: 'pending',
    invitationType: 'workspace',
    workspace: { name: 'Acme' },
  });
  for (const email of [cem, ben]) expect(await outcome(invite(email))).toEqual([409, 'INVITATION_EXISTS']);
  expect(await outcome(member.delete(`${acme}/invitations/${first.id}`))).toEqual([403, 'PERMISSION_DENIED']);

  const answer = (device: Device, invitationId: string) =>
    outcome(device.patch('/api/me/workspace-invitations', { invitationId, action: 'accept' }));
  await owner.delete(`${acme}/invitations/${first.id}`);
  expect(await answer(outsider, first.id)).toEqual([404, 'INVITATION_NOT_FOUND']);
  const { body: second } = await invite(cem);
  expect(await answer(member, second.id)).toEqual([404, 'INVITATION_NOT_FOUND']);
  expect(await answer(outsider, second.id)).toBe(200);
  expect((await outsider.get('/api/workspaces')).body.data).toMatchObject([
    { type: 'personal' },
    { name: 'Acme', membership: { role: 'guest' } },
  ]);
  const { workspaceGroups } = (await owner.get('/api/me/invitations-overview')).body;
  expect(workspaceGroups[0].invitations.map((row: { status: string }) => row.status)).toEqual([
    'accepted',
    'revoked',
  ]);

  const late = await invite('dora@example.com');
  await server.control.shiftClock(7 * 86_400_000 + 1);
  owner = await server.signIn(anna);
  expect(await outcome(owner.patch(`${acme}/invitations/${late.body.id}`))).toEqual([
    404,
    'INVITATION_NOT_FOUND',
  ]);
});

test('an invitation ends with the right of its sender, and a new account hears of those that stand', async () => {
  const invite = (device: Device, email: string) =>
    device.post(`${acme}/invitations`, { email, role: 'admin' });
  const own = async (device: Device) =>
    ((await device.get('/api/me/workspace-invitations')).body as unknown as { status: string }[])[0];
  await owner.patch(`${acme}/members/${person(ben)}`, { role: 'admin' });
  await invite(member, 'ben.at.home@example.com');
  await invite(owner, 'dora@example.com');
  await owner.delete(`${acme}/members/${person(ben)}`);

  const secondSelf = await server.signIn('ben.at.home@example.com');
  expect([await own(secondSelf), await notices(secondSelf)]).toMatchObject([{ status: 'revoked' }, []]);
  const newcomer = await server.signIn('dora@example.com');
  expect([await own(newcomer), await notices(newcomer)]).toMatchObject([
    { status: 'pending' },
    ['workspace_invitation'],
  ]);
  expect((await member.get('/api/me/invitations-overview')).body.workspaceGroups).toEqual([]);
});

test('an invitation to a record waits until the address is proven', async () => {
  const device = await server.signIn(zoe);
  const mine = async () => (await device.get('/api/me/resource-invitations')).body.data;
  const id = server.ids.projects.Launch;
  const [{ invitationId }] = (await owner.get(`/api/projects/${id}/invitations`)).body.data;
  const accept = () => device.patch('/api/me/resource-invitations', { invitationId, action: 'accept' });
  expect(await mine()).toMatchObject({ received: [], emailVerificationRequired: true });
  expect(await outcome(accept())).toEqual([403, 'EMAIL_VERIFICATION_REQUIRED']);
  await server.control.verify(zoe);
  expect((await mine()).received).toMatchObject([{ resource: { type: 'project', title: 'Launch' } }]);
  expect(await outcome(accept())).toBe(200);
  expect((await device.get(`/api/projects/${id}`)).body.effectivePermissions).toEqual(['view', 'edit']);
});

test('a lead looks after the members of a team, a manager after its leads', async () => {
  await owner.post(`${acme}/invitations`, { email: cem, role: 'member' });
  const [{ id }] = (await outsider.get('/api/me/workspace-invitations')).body as unknown as [{ id: string }];
  await outsider.patch('/api/me/workspace-invitations', { invitationId: id, action: 'accept' });
  const { body: team } = await owner.post(`${acme}/teams`, { name: 'Design', color: '#10b981' });
  const members = `${acme}/teams/${team.id}/members`;
  await owner.post(members, { userIds: [person(ben)], role: 'lead' });
  expect(await notices(member)).toEqual(['team_added']);
  expect(await outcome(member.post(members, { userIds: [person(zoe)] }))).toEqual([422, 'VALIDATION_FAILED']);
  expect((await member.post(members, { userIds: [person(cem)] })).body).toMatchObject({
    memberCount: 2,
    myRole: 'lead',
  });
  expect(await outcome(member.delete(`${members}/${person(ben)}`))).toEqual([403, 'PERMISSION_DENIED']);
  expect(await outcome(outsider.patch(`${members}/${person(cem)}`, { role: 'lead' }))).toEqual([
    403,
    'PERMISSION_DENIED',
  ]);
  expect((await member.delete(`${members}/${person(cem)}`)).body.memberCount).toBe(1);
  expect((await outsider.get(`${acme}/teams`)).body).toMatchObject({ teams: [], canManage: false });
});

test('the ownership passes to whom it is offered, and to nobody else', async () => {
  const offer = () => outcome(owner.post(`${acme}/ownership`, { userId: person(ben) }));
  expect(await offer()).toBe(200);
  expect(await offer()).toEqual([409, 'OWNERSHIP_OFFER_EXISTS']);
  expect((await member.get('/api/me/ownership-transfers')).body.data).toHaveLength(1);
  expect(await outcome(member.post(`${acme}/ownership/accept`))).toBe(200);
  const role = async (device: Device) => (await device.get(`${acme}/overview`)).body.detail.membership.role;
  expect([await role(owner), await role(member)]).toEqual(['admin', 'owner']);
  expect(await outcome(owner.post(`${acme}/delete`, { confirmName: 'Acme' }))).toEqual([
    403,
    'PERMISSION_DENIED',
  ]);
  await member.post(`${acme}/ownership`, { userId: person(anna) });
  await owner.post(`${acme}/ownership/decline`);
  expect((await member.get(`${acme}/overview`)).body.detail.workspace.pendingOwnershipTransfer).toBeNull();
});

test('a deleted workspace is out of reach until its owner restores it', async () => {
  const remove = (confirmName: string) => outcome(owner.post(`${acme}/delete`, { confirmName }));
  const items = async () => (await member.get('/api/me/checklist-items')).body.items;
  const checklist = server.ids.checklists.Doors;
  const [{ item }] = await items();
  expect(await remove('acme')).toEqual([422, 'CONFIRM_NAME_MISMATCH']);
  expect(await remove(' Acme ')).toBe(200);
  const revoked = [403, 'WORKSPACE_ACCESS_REVOKED'];
  expect(await outcome(member.get(`/api/projects/${server.ids.projects.Launch}`))).toEqual(revoked);
  expect(await outcome(member.get(`/api/checklists/${checklist}/items/${item._id}`))).toEqual(revoked);
  expect([await items(), await notices(member)]).toEqual([[], ['workspace_deleted']]);
  expect((await owner.get('/api/me/deleted-workspaces')).body.data).toMatchObject([{ name: 'Acme' }]);
  expect(await outcome(member.post(`${acme}/restore`))).toEqual([403, 'PERMISSION_DENIED']);
  expect(await outcome(owner.post(`${acme}/restore`))).toBe(200);
  expect(await items()).toHaveLength(1);
});

test('friends find each other by address', async () => {
  const ask = (email: string) => owner.post('/api/friends/requests', { email });
  expect(await outcome(ask('nobody@example.com'))).toEqual([404, 'USER_NOT_FOUND']);
  expect(await outcome(ask(anna))).toEqual([422, 'SELF_REQUEST']);
  const { id } = (await ask(cem)).body;
  expect(await outcome(outsider.post('/api/friends/requests', { email: anna }))).toEqual([
    409,
    'FRIEND_REQUEST_EXISTS',
  ]);
  const request = `/api/friends/requests/${id}`;
  expect(await outcome(owner.post(`${request}/accept`))).toEqual([404, 'FRIEND_REQUEST_NOT_FOUND']);
  expect(await outcome(outsider.post(`${request}/accept`))).toBe(200);
  expect((await owner.get('/api/friends')).body.data).toMatchObject([{ user: { email: cem } }]);
  await owner.post('/api/projects', { name: 'Trip' });
  const shared = async () => (await outsider.get(`/api/friends/${person(anna)}/shared`)).body.data.notes;
  expect(await shared()).toEqual([]);
  await owner.post('/api/notes', { title: 'Tickets', sharedWith: [cem] });
  expect(await shared()).toMatchObject([{ title: 'Tickets' }]);
  await outsider.delete(`/api/friends/${person(anna)}`);
  expect((await owner.get('/api/friends')).body.data).toEqual([]);
});
