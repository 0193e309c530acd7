import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';

const [anna, ben] = ['anna@example.com', 'ben@example.com'];

const seed = {
  people: [
    { email: anna, fullName: 'Anna Berg' },
    { email: ben, fullName: 'Ben Hill' },
  ],
  workspaces: [{ name: 'Bakery', members: { [anna]: 'owner' as const } }],
  projects: [
    // The home page shows invitations only to people who have something of their own.
    { name: 'Garden', owner: ben },
    {
      name: 'Kitchen',
      owner: anna,
      workspace: 'Bakery',
      requireTaskApproval: true,
      tasks: [{ title: 'Soup', checklists: [{ fileName: 'Steps', items: ['Cut', 'Boil'] }] }],
    },
  ],
};

scene('A piece of work goes from hand to hand', { as: anna, seed, timeout: 240_000 }, async (stage) => {
  const { phone: annas, server, anotherPhone } = stage;
  const kitchen = `/tasks/${server.ids.projects.Kitchen}`;

  // Ben joins the workspace.
  await annas.go(`/workspaces/${server.ids.workspaces.Bakery}/settings`);
  await annas.tap(/invitation form/i);
  await annas.type('Email address', ben);
  await annas.tap('Send invitation');
  const bens = await anotherPhone({ as: ben, route: '/home' });
  await bens.tap('Accept');
  await bens.sees('Invitation accepted');

  // Ben gets a task, and works on it without a connection.
  await annas.go(kitchen);
  await annas.tap('Open task menu');
  await annas.tap('Share');
  await annas.tap('Ben Hill');
  await annas.tap('Edit');
  await annas.tap('Save');
  await annas.page.getByLabel(/^Remove /).waitFor();
  await annas.tap('Close sharing');
  await bens.go('/notifications');
  await bens.tap(/Soup/);
  await bens.page.waitForURL(`**${kitchen}**`);
  await settle(bens.page);
  await bens.goOffline();
  await bens.tap('Soup');
  await bens.tap('Add a subtask');
  await settle(bens.page);
  await bens.tap('Add checklist item');
  await bens.wait(1300);
  await bens.page.locator('textarea:focus').fill('Salt');
  await bens.page.locator('textarea:focus').press('Enter');
  await bens.comeBack();
  const web = await server.signIn(anna);
  const items = async () =>
    (await web.get(`/api/checklists?id=${server.ids.checklists.Steps}`)).body.items.map(
      ({ text }: { text: string }) => text,
    );
  await expect.poll(items).toEqual(['Cut', 'Boil', 'Salt']);

  // They talk about it.
  await bens.go(kitchen);
  await bens.tap('Open task menu');
  await bens.tap('Chat');
  await bens.type('Write a message', 'Ready in a minute');
  await bens.tap('Send');
  await annas.go('/messages');
  await annas.sees('Ben Hill: Ready in a minute');

  // It is handed in, sent back, and approved.
  const handIn = async () => {
    await bens.go(kitchen);
    await bens.tap('Open task menu');
    await bens.tap(/^Status/);
    await bens.tap('Completed');
    await bens.sees('Task sent for approval');
  };
  const reviews = `/project-admin/${server.ids.projects.Kitchen}`;
  await handIn();
  await annas.go(reviews);
  await annas.tap('Request changes');
  await annas.type('What needs to be fixed? (required)', 'More salt');
  await annas.tap('Send');
  await annas.sees('Changes requested');
  await bens.go(kitchen);
  await bens.sees(/Revision 1.*More salt/);
  await handIn();
  await annas.go(reviews);
  await annas.tap('Approve');
  await annas.sees('Task approved');

  // Anna shares it as a text.
  await annas.go(kitchen);
  await annas.tap('Open task menu');
  await annas.tap('Share');
  await annas.tap('Share');
  await annas.tap('Text');
  await annas.sees(/Soup[\s\S]*Salt/);
  await settle(annas.page);
});
