import type { Locator } from 'playwright-core';
import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import { buildSharePdfHtml } from '../src/features/sharing/export/page/pdf-page.ts';
import type { SharePayload } from '../src/features/sharing/export/payload/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';
import { openProject } from './steps/projects.ts';

const [anna, ben, cleo, dora] = ['anna', 'ben', 'cleo', 'dora'].map((name) => `${name}@example.com`) as [
  string,
  string,
  string,
  string,
];
const people = [
  { email: anna, fullName: 'Anna' },
  { email: ben, fullName: 'Ben' },
  { email: cleo, fullName: 'Cleo' },
  { email: dora, fullName: 'Dora' },
];
const workspaces = [
  {
    name: 'Acme',
    members: { [anna]: 'owner', [ben]: 'member', [cleo]: 'member', [dora]: 'member' } as const,
  },
];
const inAcme = { owner: anna, workspace: 'Acme' };

/** Selects cards, and waits for each one before it touches the next. */
async function select(phone: Phone, [first = '', ...others]: string[]) {
  await phone.hold(first);
  await phone.sees(/^1/);
  await settle(phone.page);
  for (const [at, title] of others.entries()) {
    await phone.tap(title);
    await phone.sees(new RegExp(`^${at + 2}`));
  }
}

const notes = {
  people,
  workspaces,
  notes: [
    { title: 'Red', ...inAcme, sharedWith: [ben] },
    { title: 'Green', ...inAcme, sharedWith: [cleo] },
    { title: 'Blue', ...inAcme },
  ],
};

scene('Selected notes keep their own people', { as: anna, seed: notes }, async ({ phone, server }) => {
  const web = await server.signIn(anna);
  const peopleOf = async (title: string) => {
    const { body } = await web.get(`/api/notes?id=${server.ids.notes[title]}`);
    return body.sharedWith.map(
      (id: string) => people.find((one) => server.ids.people[one.email] === id)?.fullName,
    );
  };
  await phone.go('/projects');
  await select(phone, ['Red', 'Green', 'Blue']);
  await phone.tap('Seçilenlere kişi ata');
  await phone.tap('Dora');
  // Meanwhile Ben is taken off a note, and Cleo is given it.
  await web.put('/api/notes', { id: server.ids.notes.Red, sharedWith: [cleo] });
  await phone.tap('Close sharing');
  await phone.sees('Save changes?');
  await phone.tap('Save');
  await phone.missesText('Save changes?');
  await expect.poll(() => peopleOf('Blue')).toEqual(['Dora']);
  expect(await peopleOf('Red')).toEqual(['Cleo', 'Dora']);
  expect(await peopleOf('Green')).toEqual(['Cleo', 'Dora']);
});

const launch = {
  people,
  workspaces,
  projects: [
    {
      name: 'Launch',
      ...inAcme,
      shares: { [ben]: ['view' as const] },
      tasks: [
        { title: 'Plan', assignees: [ben, cleo] },
        { title: 'Ship', assignees: [ben] },
      ],
    },
  ],
};

scene(
  'Whoever has one of the selected tasks can get all, and whoever is taken off them keeps the project',
  { as: anna, seed: launch },
  async ({ phone, server }) => {
    const id = server.ids.projects.Launch;
    const bens = await server.signIn(ben);
    await phone.go(`/tasks/${id}`);
    await phone.hold('Plan');
    await phone.tap('Ship');
    await phone.tap('Assign people to selected tasks');
    await phone.tap('Ben');
    await phone.tap('Cleo');
    await phone.tap('Close sharing');
    await phone.tap('Save');
    const assignees = async () =>
      (await bens.get(`/api/tasks?projectId=${id}`)).body.map((task: { assignees: { fullName: string }[] }) =>
        task.assignees.map((person) => person.fullName),
      );
    await expect.poll(assignees).toEqual([['Cleo'], ['Cleo']]);
    expect((await bens.get(`/api/projects/${id}`)).body).toMatchObject({
      name: 'Launch',
      limitedContext: false,
    });
  },
);

const managed = {
  people,
  workspaces,
  projects: [
    {
      name: 'Launch',
      ...inAcme,
      assignees: [ben],
      tasks: [{ title: 'Plan', shares: { [ben]: ['view' as const] } }],
    },
  ],
};

scene(
  'An open sheet brings nobody back, and removes whom others have added',
  { as: anna, seed: managed },
  async ({ phone, server }) => {
    const { projects, tasks, people: ids } = server.ids;
    const web = await server.signIn(anna);
    const assignees = async (path: string) =>
      (await web.get(path)).body.assignees.map((person: { fullName: string }) => person.fullName);
    await openProject(phone, server, 'Launch');
    await phone.tap('Share project');
    await phone.sees('Dora');
    await web.delete(`/api/resources/project/${projects.Launch}/shares/${ids[ben]}`);
    await web.put('/api/projects', { id: projects.Launch, assignees: [ids[cleo]] });
    await phone.tap('Add Dora');
    await phone.tap('Save');
    await phone.sees('Resource shared');
    expect(await assignees(`/api/projects/${projects.Launch}`)).toEqual(['Cleo', 'Dora']);
    await phone.tap('Close sharing');

    await phone.tap('Open task menu');
    await phone.tap('Share');
    await phone.sees('Ben');
    await web.put('/api/tasks', { id: tasks.Plan, assignees: [ids[ben], ids[dora]] });
    const remove = async () => {
      await phone.tap('Remove sharing for Ben');
      await phone.tap('Remove');
    };
    // If it can't be read whom the task has now, nothing changes.
    await server.control.trouble({ method: 'GET', path: '/api/tasks/*', status: 500, times: 1 });
    await remove();
    await phone.sees('Sharing action failed');
    await phone.tap('Tamam');
    await remove();
    await phone.sees('Share removed.');
    expect(await assignees(`/api/tasks/${tasks.Plan}`)).toEqual(['Dora']);
  },
);

scene('Adding somebody reads the project once', { as: anna, seed: managed }, async ({ phone, server }) => {
  await openProject(phone, server, 'Launch');
  for (const steps of [
    ['Share project', 'Add Dora'],
    ['Open task menu', 'Share', 'Add Cleo'],
  ]) {
    for (const step of steps) await phone.tap(step);
    const { mark } = await server.control.requests();
    await phone.tap('Save');
    await phone.sees('Resource shared');
    await phone.tap('Close sharing');
    await settle(phone.page);
    const { requests } = await server.control.requests(mark);
    expect(requests.filter(({ path }) => path.startsWith('/api/tasks?projectId'))).toHaveLength(1);
  }
});

scene('Editing the rights of the removed brings nobody back', { as: anna, seed: managed }, async (stage) => {
  const { phone, server } = stage;
  const { projects, people: ids } = server.ids;
  const web = await server.signIn(anna);
  const path = `/api/resources/project/${projects.Launch}/shares`;
  const assign = (...assignees: (string | undefined)[]) =>
    web.put('/api/projects', { id: projects.Launch, assignees });
  const edit = async (name: string) => {
    await phone.tap(`Edit permissions for ${name}`);
    await phone.tap('Save');
    await phone.sees('Sharing action failed');
    await phone.tap('Tamam');
    await phone.page.getByLabel(`Add ${name}`).waitFor();
    expect(await phone.page.getByText('Save', { exact: true }).count()).toBe(0);
  };
  await openProject(phone, server, 'Launch');
  // The page still has Ben, and the open sheet has Cleo.
  await web.delete(`${path}/${ids[ben]}`);
  await assign(ids[cleo]);
  await phone.tap('Share project');
  await phone.page.getByLabel('Add Ben').waitFor();
  await assign();
  await edit('Cleo');
  expect((await web.get(path)).body.data).toEqual([]);
  await phone.tap('Close sharing');

  // Dora has the task through its project.
  await assign(ids[dora]);
  await phone.tap('Open task menu');
  await phone.tap('Share');
  await phone.page.getByLabel('Edit permissions for Dora').waitFor();
  await assign();
  await edit('Dora');
});

const garden: Seed = {
  people,
  friends: [
    [anna, ben],
    [anna, cleo],
  ],
  projects: [{ name: 'Garden', owner: anna, assignees: [ben], tasks: [{ title: 'Dig', assignees: [cleo] }] }],
};

scene('Former friends keep their names where they have access', { as: anna, seed: garden }, async (stage) => {
  const { phone, server } = stage;
  const web = await server.signIn(anna);
  for (const friend of [ben, cleo]) await web.delete(`/api/friends/${server.ids.people[friend]}`);
  await openProject(phone, server, 'Garden');
  await phone.tap('Share project');
  await phone.page.getByLabel('Remove sharing for Ben').waitFor();
  await phone.tap('Close sharing');
  await phone.hold('Dig');
  await phone.tap('Assign people to selected tasks');
  await phone.tap('Cleo');
  await phone.tap('Close sharing');
  await phone.tap('Save');
  const assignees = async () => (await web.get(`/api/tasks/${server.ids.tasks.Dig}`)).body.assignees;
  await expect.poll(assignees).toEqual([]);
});

const guarded = {
  people,
  workspaces,
  projects: [
    {
      name: 'Launch',
      ...inAcme,
      shares: {
        [ben]: ['view' as const, 'share' as const],
        [cleo]: ['view' as const, 'edit' as const, 'assign' as const],
      },
    },
  ],
};

scene('Rights change only where they were edited', { as: ben, seed: guarded }, async ({ phone, server }) => {
  const { projects, people: ids } = server.ids;
  const path = `/api/resources/project/${projects.Launch}/shares`;
  const web = await server.signIn(anna);
  const rights = async () =>
    (await web.get(path)).body.data.find((row: { userId: string }) => row.userId === ids[cleo]).permissions;
  await openProject(phone, server, 'Launch');
  await phone.tap('Share project');
  await phone.tap('Edit permissions for Cleo');
  await web.patch(`${path}/${ids[cleo]}`, { permissions: ['view', 'edit', 'assign', 'task.create'] });
  await phone.tap(phone.page.getByRole('checkbox', { name: 'Share' }));
  await phone.tap('Save');
  await phone.sees('Permissions updated');
  expect(await rights()).toEqual(['view', 'edit', 'share', 'assign', 'task.create']);
});

const crewed = {
  people,
  workspaces: workspaces.map((one) => ({
    ...one,
    teams: [{ name: 'Crew', members: { [ben]: 'lead' as const, [cleo]: 'member' as const } }],
  })),
  projects: [{ name: 'Launch', ...inAcme }],
};

scene("A team's rights stay as others have changed them", { as: anna, seed: crewed }, async (stage) => {
  const { phone, server } = stage;
  const path = `/api/resources/project/${server.ids.projects.Launch}/team-shares`;
  const web = await server.signIn(anna);
  const { teams } = (await web.get(path)).body;
  await web.post(path, { teamIds: [teams[0].id], permissions: ['view', 'edit'] });
  const rights = async () => {
    const [{ actions, members }] = (await web.get(path)).body.shares;
    return [actions, ...members.map((member: { actions: string[] }) => member.actions)];
  };
  await openProject(phone, server, 'Launch');
  await phone.tap('Share project');
  await phone.tap('Teams');
  await phone.tap('Edit Crew team permissions');
  await web.patch(`${path}/${teams[0].id}`, { permissions: ['view', 'task.create'] });
  await phone.tap(phone.page.getByRole('checkbox', { name: 'Share' }));
  await phone.tap('Save');
  await phone.sees('Permissions updated');
  const team = ['view', 'share', 'task.create'];
  expect(await rights()).toEqual([team, team, team]);

  await phone.tap('Show or hide Crew members');
  await phone.tap('Set a custom permission for Cleo');
  await web.patch(`${path}/${teams[0].id}`, { permissions: ['view', 'share'] });
  await phone.tap(phone.page.getByRole('checkbox', { name: 'Share' }));
  await phone.tap('Save');
  await phone.sees('Custom permission saved');
  expect(await rights()).toEqual([['view', 'share'], ['view', 'share'], ['view']]);
});

const doors = {
  people,
  workspaces,
  checklists: [
    { fileName: 'Doors', ...inAcme, items: [{ text: 'Front', assignees: [ben, cleo] }], assignees: [] },
  ],
};

scene("An item's people stay as others have changed them", { as: anna, seed: doors }, async (stage) => {
  const { phone, server } = stage;
  const { checklists, people: ids } = server.ids;
  const web = await server.signIn(anna);
  const [front] = (await web.get(`/api/checklists?id=${checklists.Doors}`)).body.items;
  const path = `/api/checklists/${checklists.Doors}/items/${front._id}`;
  await phone.go(`/checklist?id=${checklists.Doors}`);
  await phone.tap('Item actions');
  await phone.tap(/^Share/);
  await phone.tap('Dora');
  // Ben is taken off, and Cleo may only look from now on.
  await web.patch(path, { assignees: [{ userId: ids[cleo], actions: [] }] });
  await phone.tap('Save (3 people)');
  await phone.sees('Sharing updated');
  const { assignees } = (await web.get(path)).body.item;
  expect(
    assignees.map((one: { fullName: string; actions: string[] }) => [one.fullName, one.actions]),
  ).toEqual([
    ['Cleo', []],
    ['Dora', ['complete', 'comment']],
  ]);
});

const checklist = {
  people,
  workspaces,
  checklists: [
    { fileName: 'Doors', ...inAcme, assignees: [ben], shares: { [ben]: ['view' as const, 'edit' as const] } },
  ],
};

scene('Adding somebody changes nobody else', { as: anna, seed: checklist }, async ({ phone, server }) => {
  const id = server.ids.checklists.Doors;
  const web = await server.signIn(anna);
  const stranger = 'nobody@elsewhere.example';
  await web.put('/api/checklists', { id, assignees: [server.ids.people[ben], stranger] });
  await phone.go('/projects');
  await phone.sees('Doors');
  await phone.tap('Kart seçenekleri');
  await phone.tap('Share');
  await phone.sees(stranger);
  await phone.tap('Add Cleo');
  await phone.tap('Save');
  await phone.sees('Resource shared');
  await phone.tap('Close sharing');
  await phone.missesText('Has access');
  const { assignees } = (await web.get(`/api/checklists?id=${id}`)).body;
  expect(assignees).toEqual([server.ids.people[ben], stranger, server.ids.people[cleo]]);
  const rights = (await (await server.signIn(ben)).get(`/api/checklists?id=${id}`)).body.effectivePermissions;
  expect(rights).toContain('edit');
});

const moving = {
  people,
  workspaces,
  projects: [{ name: 'Launch', ...inAcme, tasks: [{ title: 'Plan' }] }],
  notes: ['Red', 'Green', 'Blue'].map((title) => ({ title, ...inAcme })),
};

const one = { ...moving, notes: moving.notes.slice(0, 1) };

scene('A move that gets no answer can be asked for again', { as: anna, seed: one }, async (stage) => {
  const { phone, server } = stage;
  await phone.page.clock.install();
  await phone.go('/projects');
  await phone.tap(phone.page.getByLabel('Kart seçenekleri').first());
  await phone.tap('Share');
  await phone.tap('Workspace');
  await phone.tap('Acme');
  await phone.page.getByLabel('Select project Launch').waitFor();
  await phone.tap('Launch');
  await phone.tap('Plan');
  await server.control.trouble({
    method: 'POST',
    path: '/api/resources/*/*/transfer',
    delay: 4000,
    times: 1,
  });
  await phone.tap('Move');
  await phone.sees('Moving resource…');
  await phone.page.clock.fastForward(20_000);
  await phone.sees('The server did not respond in time. Check the resource location and try again.');
  // The choice is kept while another tab is opened.
  await phone.tap('Select People');
  await phone.tap('Workspace');
  await phone.tap('Move');
  await phone.sees('Resource moved to workspace');
  await phone.sees('Linked to Launch · Plan.');
});

scene('A refused move of several says which reason it had', { as: anna, seed: moving }, async (stage) => {
  const { phone, server } = stage;
  await phone.go('/projects');
  await phone.sees('Red');
  await select(phone, ['Red', 'Green', 'Blue']);
  const web = await server.signIn(anna);
  await phone.tap('Seçilenlere kişi ata');
  await phone.tap('Workspace');
  await phone.tap('Personal');
  await phone.tap('Move to the workspace without a project');
  await web.delete('/api/notes', { id: server.ids.notes.Red });
  await phone.tap('Move');
  await phone.sees('Some items could not be moved');
  await phone.sees('1 of 3 items could not be moved: This note does not exist any more.');
});

const lists = ['Doors', 'Windows'];
const full = {
  ...one,
  projects: [{ name: 'Launch', ...inAcme, notes: [{ title: 'Plans' }], checklists: [{ fileName: 'Steps' }] }],
  checklists: lists.map((fileName) => ({ fileName, ...inAcme })),
};

scene(
  'Whoever moves a note or a checklist to a project that has one is told so',
  { as: anna, seed: full },
  async ({ phone }) => {
    const moveToLaunch = async () => {
      await phone.tap('Workspace');
      await phone.tap('Acme');
      await phone.tap('Select project Launch');
      await phone.tap('Move');
    };
    await phone.go('/notes');
    await phone.page.getByLabel('Kart seçenekleri').last().tap();
    await phone.tap('Share');
    await moveToLaunch();
    await phone.sees('This task or project section already has an active note.');

    await phone.go('/projects');
    await phone.sees('Doors');
    await select(phone, lists);
    await phone.tap('Seçilenlere kişi ata');
    await moveToLaunch();
    await phone.sees(
      '2 of 2 items could not be moved: This task or project section already has an active checklist.',
    );
  },
);

const items = Array.from({ length: 60 }, (_, i) => `Door ${i + 1}`);
const long = {
  people,
  projects: [
    {
      name: 'House',
      owner: anna,
      tasks: [{ title: 'Paint' }, { title: 'Sweep', status: 'done' as const }],
      // As a table is stored that was written in its project.
      notes: [
        {
          title: 'Costs',
          richContent: '<table>\n<thead>\n<tr>\n<th>Brush 3.20</th>\n</tr>\n</thead>\n</table>',
        },
      ],
    },
  ],
  checklists: [
    { fileName: 'Long', owner: anna, items },
    { fileName: 'Short', owner: anna, items: items.slice(0, 2) },
  ],
};

scene('A project leaves as a picture, a text and a public page', { as: anna, seed: long }, async (stage) => {
  const { phone, server } = stage;
  await openProject(phone, server, 'House');
  await phone.tap('Share project');
  await phone.tap(phone.page.getByRole('tab', { name: 'Share' }));
  const picture = phone.page.locator('img[alt="House"]');
  await picture.waitFor({ state: 'attached' });
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(1080);

  // The tap on a task starts a new picture, which is cancelled when the text is chosen.
  await phone.tap('Paint');
  await phone.tap('Text');
  await phone.sees(/Brush 3.20\s+\*~Sweep~\*/);
  await expect.poll(() => phone.page.getByRole('button', { name: 'Copy' }).isEnabled()).toBe(true);

  await phone.tap('Link');
  await phone.tap('Create link');
  await phone.sees('Public link is active');
  const address = await phone.page.getByText('/s/').textContent();
  const page = await fetch(address ?? '');
  expect([page.status, await page.text()]).toEqual([200, expect.stringMatching(/Brush 3.20[\s\S]*Sweep/)]);
  await phone.tap('Remove link');
  await phone.tap('Remove link');
  await phone.sees('Link removed');
  expect((await fetch(address ?? '')).status).toBe(404);
});

const rowOf = (cells: string[]) => `<tr>${cells.map((cell) => `<td><p>${cell}</p></td>`).join('')}</tr>`;
const spice = '<a href="https://example.org">Cardamom</a>';
const prices = [spice, '12.50', ...Array(3).fill('Only the green one. '.repeat(9))];
const week = Array.from({ length: 14 }, (_, day) => `Kitchen${day}`);
const shop = `https://example.org/${'tiles/'.repeat(12)}`;
const shops = Array.from({ length: 3 }, () => `<a href="${shop}">${shop}</a>`);
const tables = [prices, week, shops].map((cells) => `<table><tbody>${rowOf(cells)}</tbody></table>`);
const sent = `<p></p>${tables.join('')}`;
const priced = { people, notes: [{ title: 'Prices', owner: anna, richContent: sent }] };

scene(
  'A note that is sent keeps its empty lines, and its tables their words and columns',
  { as: anna, seed: priced, mouse: true },
  async (stage) => {
    const { phone, server } = stage;
    const web = await server.signIn(anna);
    const target = { resourceType: 'note', resourceId: server.ids.notes.Prices };
    const { token } = (await web.post('/api/share-links', target)).body.data;
    const heightOf = async (line: Locator) => Math.round((await line.boundingBox())?.height ?? 0);
    const seen = async () => ({
      emptyLine: await heightOf(phone.page.locator('.note-html > p')),
      word: await heightOf(phone.page.locator('.note-html td p').first()),
      width: await phone.page.evaluate(() => document.documentElement.scrollWidth),
    });
    await phone.go(`/s/${token}`);
    expect(await seen()).toEqual({ emptyLine: 22, word: 22, width: 390 });

    const payload = { type: 'note', meta: [], rawHtml: sent } as unknown as SharePayload;
    // As wide as the text on A4.
    await phone.page.setViewportSize({ width: 658, height: 900 });
    await phone.page.emulateMedia({ media: 'print' });
    await phone.page.setContent(await buildSharePdfHtml(payload));
    expect(await seen()).toEqual({ emptyLine: 22, word: 22, width: 658 });
  },
);

const linked = {
  people,
  workspaces,
  projects: [
    {
      name: 'Launch',
      ...inAcme,
      assignees: [cleo],
      tasks: [{ title: 'Plan', assignees: [ben] }],
      notes: [{ title: 'Idea' }],
    },
  ],
};

scene(
  'What goes from a project goes from its screen too',
  { as: anna, seed: linked },
  async ({ phone, server }) => {
    const id = server.ids.projects.Launch;
    const web = await server.signIn(anna);
    await phone.go(`/tasks/${id}`);
    await phone.tap('Open task menu');
    await phone.tap('Share');
    await phone.tap('Remove sharing for Cleo');
    await phone.tap('Remove');
    await phone.sees('Share removed.');
    await phone.page.getByLabel('Add Cleo').waitFor();
    expect((await web.get(`/api/projects/${id}`)).body.assignees).toEqual([]);
    await phone.tap('Close sharing');

    await phone.tap('Item actions');
    await phone.tap('Share');
    await phone.tap('Workspace');
    await phone.tap('Personal');
    await phone.tap('Move to the workspace without a project');
    await phone.tap('Move');
    await phone.sees('Resource moved to workspace');
    await phone.missesText('Idea');
    await phone.missesText('Select People');
  },
);
