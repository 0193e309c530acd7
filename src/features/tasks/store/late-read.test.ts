import { expect, test } from 'vitest';
import { startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';

const OWNER = 'olivia@example.org';
const PLACES = ['project', 'task'];
const READS = { both: /./, 'the tasks': /\/tasks/, 'the project': /\/projects/ };
const CASES = PLACES.flatMap((place) =>
  Object.entries(READS).map(([name, late]) => [place, name, late] as const),
);

const old = { notes: [{ title: 'Old' }] };
const content = (isInProject: boolean) =>
  isInProject ? { ...old, tasks: [{ title: 'Soup' }] } : { tasks: [{ title: 'Soup', ...old }] };

/** Opens a project, and lets it be read once more. The answers to some reads arrive only with `answer`. */
async function readLate(late: RegExp, project: object) {
  const phone = await startPhone({
    people: [{ email: OWNER }],
    workspaces: [{ name: 'Bakery', members: { [OWNER]: 'owner' } }],
    projects: [{ name: 'Menu', owner: OWNER, workspace: 'Bakery', ...project }],
  });
  await phone.signIn(OWNER);
  await phone.app.refreshAppData({ filter: {}, force: true });
  const projectId = phone.server.ids.projects.Menu!;
  const reopen = async () => {
    const { createTaskStore } = await import('./task-store');
    const store = createTaskStore(projectId);
    await store.open();
    return store;
  };
  const store = await reopen();

  const { fetch } = device;
  let letThrough = () => {};
  const isTime = new Promise<void>((resolve) => (letThrough = resolve));
  let answered = 0;
  device.fetch = async (url, ...request) => {
    const response = await fetch(url, ...request);
    answered += 1;
    if (late.test(url)) await isTime;
    return response;
  };
  const loading = store.load();
  await expect.poll(() => answered).toBe(2);
  device.fetch = fetch;
  const answer = () => {
    letThrough();
    return loading;
  };
  return { phone, projectId, store, reopen, answer };
}

test.each(CASES)(
  'what was just changed in a %s stays so, also if an older read of %s is answered later',
  async (place, _, late) => {
    const { phone, projectId, store, reopen, answer } = await readLate(late, content(place === 'project'));
    const { api } = phone.app;
    const { workspaces, tasks, notes } = phone.server.ids;
    const taskId = tasks.Soup!;
    const link = place === 'task' ? { projectId, taskId } : { projectId };
    await api.deleteNote(notes.Old!);
    const recipe = await api.createNote({ title: 'Recipe', richContent: '', ...link }, workspaces.Bakery!);
    await api.createChecklist({ fileName: 'Shopping', items: [], ...link }, workspaces.Bakery!);
    await api.updateNote(recipe._id, { title: 'Recipes' });
    await api.createTask({ projectId, parentId: null, title: 'Bread' });
    await api.updateTask({ id: taskId, title: 'Broth' });
    await api.updateProject(projectId, { name: 'Lunch' });
    await answer();

    const shown = ({ getView }: typeof store) => {
      const { project, index, rootTasks } = getView();
      const owner = place === 'task' ? index.get(taskId) : project;
      const names = [
        owner?.linkedNotes?.map(({ title }) => title),
        owner?.linkedChecklists?.map(({ fileName }) => fileName),
      ];
      return [...names, rootTasks.map(({ title }) => title), project?.name];
    };
    const all = [['Recipes'], ['Shopping'], ['Broth', 'Bread'], 'Lunch'];
    expect(shown(store)).toEqual(all);
    phone.goOffline();
    await phone.restart();
    expect(shown(await reopen())).toEqual(all);
    // Taken out of the trash again.
    await phone.app.api.deleteNote(recipe._id);
    await phone.app.api.restoreNote(recipe._id);
    expect(shown(await reopen())).toEqual(all);
  },
);

test('a new order stays too', async () => {
  const tasks = [{ title: 'Soup' }, { title: 'Bread' }];
  const { phone, projectId, store, answer } = await readLate(READS['the project'], { tasks });
  const { Soup, Bread } = phone.server.ids.tasks;
  const shown = () => store.getView().rootTasks.map(({ title }) => title);
  await phone.app.api.reorderTasks(projectId, null, [Bread!, Soup!]);
  await answer();
  expect(shown()).toEqual(['Bread', 'Soup']);
});

test('what is changed without a connection before the second answer shows once', async () => {
  const { phone, projectId, store, answer } = await readLate(READS['the project'], content(false));
  phone.goOffline();
  await phone.app.api.updateTask({ id: phone.server.ids.tasks.Soup!, title: 'Broth' });
  await phone.app.api.createTask({ projectId, parentId: null, title: 'Bread' });
  await answer();
  const shown = () => store.getView().rootTasks.map(({ title }) => title);
  expect(shown()).toEqual(['Broth', 'Bread']);
});
