import { form, outlivesTheApp, type Place, type Route } from './steps/put-away.ts';

const menu: Route = ({ projects }) => `/tasks/${projects.Menu}`;
const shop: Route = ({ projects }) => `/tasks/${projects.Shop}`;
const trip: Route = ({ checklists }) => `/checklist?id=${checklists.Trip}`;

const requestChanges = ['Open task menu', 'Approval & submit', 'Request changes'];
const newTask: Place = { route: menu, open: [/^Add$/, /^Task$/], field: 'New task name...' };
const addItem = ['Cake', 'Whisk', 'Add a subtask', 'Add checklist item'];

outlivesTheApp({
  'A new task': newTask,
  'A new task on its way': { ...newTask, send: 'Create task' },
  'A new note': { route: menu, open: [/^Add$/, /^Note$/], reopen: ['Menu Note'] },
  'A task’s name': { route: menu, open: [], twice: 'Soup' },
  'A task’s note': { route: menu, open: ['Bread'], twice: 'Early', reopen: ['Bread'] },
  'An item in a task': { route: menu, open: ['Cake', 'Whisk'], reopen: ['Cake'] },
  'A new item in a task': { route: menu, open: addItem, reopen: ['Cake'] },
  'A project’s name': form(menu, 'Project name', 'Edit project name'),
  'What blocks a task': form(shop, 'Blocker note', 'Open task menu', "I'm stuck / ask for help"),
  'What is wrong with a task': form(menu, 'What needs to be fixed? (required)', ...requestChanges),
  'A new item': { route: trip, open: ['Add a new item'] },
  'An item': { route: trip, open: ['Tent'] },
  'An item on its own page': { route: () => '/assigned', open: ['Tent', 'Tent'], reopen: ['Zebra'] },
  'A list’s name': { route: trip, open: ['Edit checklist name'], field: 'Edit checklist name' },
  'The first item of a new list': {
    route: () => '/checklists',
    open: ['Create new content', 'Kişisel', 'Add a new item'],
    reopen: ['New checklist'],
  },
});
