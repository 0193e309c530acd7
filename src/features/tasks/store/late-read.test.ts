import { expect, test } from 'vitest';
import { startPhone } from '@/data/testing/phone';
import { device } from '@/platform/device.node';

const OWNER = 'olivia@example.org';

const old = { notes: [{ title: 'Old' }] };
const content = (isInProject: boolean) =>
  isInProject ? { ...old, tasks: [{ title: 'Soup' }] } : { tasks: [{ title: 'Soup', ...old }] };

test.each(['project', 'task'])(
  'what was just added to a %s stays, and what was removed is gone, also if an older read is answered later',
  async (place) => {
    const phone = await startPhone({
      people: [{ email: OWNER }],
      workspaces: [{ name: 'Bakery', members: { [OWNER]: 'owner' } }],
      projects: [{ name: 'Menu', owner: OWNER, workspace: 'Bakery', ...content(place === 'project') }],
    });
    await phone.signIn(OWNER);
    await phone.app.refreshAppData({ filter: {}, force: true });
    const { projects, workspaces, tasks } = phone.server.ids;
    const [projectId, workspaceId, taskId] = [projects.Menu!, workspaces.Bakery!, tasks.Soup!];
    const reopen = async () => {
      const { createTaskStore } = await import('./task-store');
      const store = createTaskStore(projectId);
      await store.open();
      return store;
    };
    const store = await reopen();

    const { fetch } = device;
    let answer = () => {};
    const late = new Promise<void>((resolve) => (answer = resolve));
    let answered = 0;
    device.fetch = async (...request) => {
      const response = await fetch(...request);
      answered += 1;
      await late;
      return response;
    };
    const loading = store.load();
    await expect.poll(() => answered).toBe(2);
    device.fetch = fetch;

    const { api } = phone.app;
    const link = place === 'task' ? { projectId, taskId } : { projectId };
    await api.deleteNote(phone.server.ids.notes.Old!);
    const recipe = await api.createNote({ title: 'Recipe', richContent: '', ...link }, workspaceId);
    await api.createChecklist({ fileName: 'Shopping', items: [], ...link }, workspaceId);
    await api.createTask({ projectId, parentId: null, title: 'Bread' });
    answer();
    await loading;

    const shown = ({ getView }: typeof store) => {
      const { project, index, rootTasks } = getView();
      const owner = place === 'task' ? index.get(taskId) : project;
      const names = [
        owner?.linkedNotes?.map(({ title }) => title),
        owner?.linkedChecklists?.map(({ fileName }) => fileName),
      ];
      return [...names, rootTasks.map(({ title }) => title)];
    };
    const all = [['Recipe'], ['Shopping'], ['Soup', 'Bread']];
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
