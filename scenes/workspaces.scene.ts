import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import { password, type SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';
import { endSignIn, signIn } from './steps/sign-in.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';
const cem = 'cem@example.com';

const seed: Seed = {
  people: [
    { email: anna, fullName: 'Anna Berg', password },
    { email: ben, fullName: 'Ben Hill', password },
    { email: cem, fullName: 'Cem Ak', password },
  ],
  workspaces: [
    { name: 'Acme', members: { [anna]: 'owner', [ben]: 'admin', [cem]: 'member' } },
    { name: 'Boatyard', members: { [ben]: 'owner' } },
  ],
  projects: [
    { name: 'Launch', owner: anna, workspace: 'Acme' },
    { name: 'New mast', owner: ben, workspace: 'Boatyard' },
  ],
};

const openSettings = async (phone: Phone, server: SceneServer) => {
  await phone.go(`/workspaces/${server.ids.workspaces.Acme}/settings`);
  await phone.sees('Teams');
  await settle(phone.page);
};

scene('A load leaves alone what is being typed', { as: anna, seed }, async ({ phone, server }) => {
  const overview = `/api/workspaces/${server.ids.workspaces.Acme}/overview`;
  await openSettings(phone, server);
  await server.control.trouble({ path: overview, times: 1, delay: 2500 });
  await phone.tap("Change Ben Hill's role");
  await phone.tap(phone.page.getByRole('radio', { name: 'Guest' }));
  await phone.sees('Member role updated');
  await phone.tap('Edit workspace name');
  await phone.type('Name', '  ');
  await phone.sees(/^Guest · active$/);
  expect(await phone.page.getByLabel('Name', { exact: true }).inputValue()).toBe('  ');
  await settle(phone.page);
  await phone.tap('Save');
  await phone.sees('Workspace name required');
  await phone.tap('Tamam');
  await phone.type('Name', 'Acme Labs');
  await phone.tap('Save');
  await phone.sees('Workspace information updated');
  await phone.go('/projects');
  await phone.tap('Open menu');
  await phone.sees('Acme Labs');
});

scene('What is typed while the sign-in ends waits for its author', { as: anna, seed }, async (stage) => {
  const { phone, server } = stage;
  const openForms = {
    'Workspace name': async () => {
      await phone.go('/profile');
      await phone.tap('Workspace Settings');
      await phone.tap('New workspace');
    },
    'Email address': async () => {
      await openSettings(phone, server);
      await phone.tap('Open or close invitation form');
    },
  };
  const typed = async () => {
    const values: string[] = [];
    for (const [name, open] of Object.entries(openForms)) {
      await open();
      values.push(await phone.page.getByPlaceholder(name).inputValue());
    }
    const role = phone.page.getByRole('radio', { checked: true });
    return [...values, await role.innerText()];
  };
  const signInAfter = async (last: string, next: string) => {
    await endSignIn(phone, last);
    await phone.tap('Tamam');
    await signIn(phone, next);
    await phone.page.waitForURL('**/home');
  };

  await openForms['Workspace name']();
  await phone.type('Workspace name', 'Bakery');
  await signInAfter(anna, anna);
  await openForms['Email address']();
  await phone.type('Email address', 'dan@example.com');
  await phone.tap(phone.page.getByRole('radio', { name: 'Guest' }));
  await signInAfter(anna, ben);
  expect(await typed()).toEqual(['', '', 'Member']);
  await signInAfter(ben, anna);
  expect(await typed()).toEqual(['Bakery', 'dan@example.com', 'Guest']);
  await phone.tap('Send invitation');
  await phone.sees('Workspace invitation sent');
  await phone.page.getByPlaceholder('Email address').waitFor({ state: 'hidden' });
  expect(await typed()).toEqual(['Bakery', '', 'Member']);
});

scene('Settings open without a connection, and follow once it is back', { as: anna, seed }, async (stage) => {
  const { phone, server } = stage;
  const { Acme } = server.ids.workspaces;
  await openSettings(phone, server);
  await phone.restart({ route: `/workspaces/${Acme}/settings`, offline: true });
  await phone.sees('Ben Hill');
  await settle(phone.page);
  await phone.sees('Ben Hill');
  await (await server.signIn(anna)).patch(`/api/workspaces/${Acme}`, { name: 'Acme Labs' });
  await phone.comeBack();
  await phone.sees('Acme Labs');
  await phone.sees('Teams');
});

scene('A new team gets its first members at once', { as: anna, seed }, async ({ phone, server }) => {
  await openSettings(phone, server);
  await phone.tap('Create a new team');
  await phone.type('Name', 'Design');
  await phone.tap('Create');
  await phone.sees('Team created');
  await phone.tap('Select Ben Hill');
  await phone.type('Search workspace members', 'cem');
  await phone.tap('Select Cem Ak');
  await phone.tap('Add (2)');
  await phone.sees('Members added to the team');
  await phone.sees('2 members');
});

scene('A workspace passes to whom it is offered', { as: anna, seed }, async (stage) => {
  const { phone, server, anotherPhone } = stage;
  await openSettings(phone, server);
  await phone.tap('Transfer ownership');
  await phone.tap('Ben Hill');
  await phone.tap('Send offer');
  await phone.sees('Offer sent');
  await phone.sees('Waiting for Ben Hill to accept');

  const other = await anotherPhone({ as: ben });
  await openSettings(other, server);
  await other.sees('Ownership transfer offer');
  await other.tap('Accept');
  await other.sees('You now own this workspace');
  await other.sees('Management');
  await other.sees('Admin · active');
});

scene('A deleted workspace comes back with what was in it', { as: anna, seed }, async ({ phone, server }) => {
  await openSettings(phone, server);
  await phone.tap('Delete workspace');
  const name = 'Type the workspace name to confirm: Acme';
  const confirm = phone.page.getByRole('button', { name: 'Delete workspace', exact: true }).last();
  await phone.type(name, 'acme');
  expect(await confirm.isDisabled()).toBe(true);
  await phone.type(name, ' Acme ');
  await confirm.tap();
  await phone.sees('Workspace deleted');
  await phone.page.waitForURL('**/home');
  await phone.go('/profile/deleted-workspaces');
  await phone.tap('Restore');
  await phone.sees('Workspace restored');
  await phone.go(`/workspaces/${server.ids.workspaces.Acme}`);
  await phone.sees('Launch');
});

scene('Leaving a workspace costs none of the others', { as: ben, seed }, async ({ phone, server }) => {
  const boatyard = `/workspaces/${server.ids.workspaces.Boatyard}`;
  await phone.go(boatyard);
  await phone.sees('New mast');
  await openSettings(phone, server);
  await phone.tap(phone.page.getByLabel('Remove member').first());
  await phone.tap('Remove');
  await phone.page.waitForURL('**/home');
  await settle(phone.page);
  await phone.restart({ offline: true, route: boatyard });
  await phone.sees('New mast');
  await phone.go('/projects');
  await phone.tap('Open menu');
  await phone.sees('Boatyard');
  expect(await phone.page.getByText('Acme', { exact: true }).count()).toBe(0);
});

scene('What was begun in one workspace doesn’t go on in another', { as: ben, seed }, async ({ phone }) => {
  const change = async (from: string, to: string) => {
    await phone.tap(from);
    await phone.tap(to);
  };
  await phone.go('/project-notes');
  await phone.sees('Launch');
  await change('Workspace', 'Boatyard');
  await phone.missesText('Launch');
  await phone.tap('Create new content');
  await phone.type('Project Title', 'Sails');
  await change('Boatyard', 'Acme');
  await phone.sees('Launch');
  // It would be created in Boatyard.
  expect(await phone.page.getByPlaceholder('Project Title').count()).toBe(0);

  await settle(phone.page);
  await phone.hold('Launch');
  await phone.sees('1 · Projects');
  await change('Acme', 'Boatyard');
  await phone.sees('New mast');
  expect(await phone.page.getByText('1 · Projects').count()).toBe(0);
});

scene('An invitation that was revoked is gone', { as: cem, seed }, async ({ phone, server }) => {
  const owner = await server.signIn(ben);
  const path = `/api/workspaces/${server.ids.workspaces.Boatyard}/invitations`;
  const { id } = (await owner.post(path, { email: cem, role: 'member' })).body;
  await phone.go('/profile/invitations');
  await phone.sees('Boatyard');
  await owner.delete(`${path}/${id}`);
  await phone.tap('Daveti kabul et');
  await phone.sees('Davet bulunamadı');
  await phone.tap('Tamam');
  await phone.sees('Size gelen bekleyen davet yok.');
});
