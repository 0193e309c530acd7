/*
 * Describes the five projects of the bakery as nested data: tasks hold subtasks, messages, notes
 * and checklists, and nothing is stored until `plant` walks through them. Each project has its own
 * function that takes `day`, so its dates stay relative to the time of seeding. Between them they
 * show different states: work in progress, approval and blocking, sharing, individual checklists
 * and an archived project. Owner and workspace are named on the project alone; `plant` hands both
 * down to what lies inside. Titles also serve as keys in the ids that `plant` returns, so two
 * tasks with one title would leave only the later id.
 */
import type { Day } from './demo.ts';
import type { ProjectSeed } from './types.ts';

/**
 * Looked up by name in `plant`, so a renamed workspace in `demoSeed` must be renamed here too, or
 * the first project throws.
 */
const workspace = 'Harbour Bakery';
/**
 * Owns three of the five projects, and so also their tasks, notes and checklists, since none of
 * those names an owner of its own.
 */
const olivia = 'owner@example.com';
/**
 * As owner of "Website" and "Saturday market", this account also becomes `assignedBy` on the tasks
 * there that have assignees.
 */
const marek = 'member@example.com';
const deniz = 'guest@example.com';

/**
 * The functions below are constants, not yet set when this line is read. That works because they
 * are called only when `demoProjects` runs, after the whole module has loaded. Calling it at the
 * top level above them would throw. The order here is the order in which the projects are stored.
 */
export const demoProjects = (day: Day): ProjectSeed[] => [
  menu(day),
  kitchen(day),
  website(day),
  stall(day),
  festival(day),
];

/**
 * Tasks go three levels deep here: "Test bakes" holds "Rye bread with walnuts", which holds "Feed
 * the rye starter". A reminder in the demo finds that last task by its title, so rename both
 * together or the link is lost. Of the three messages only the last has `unreadBy`, so it alone
 * creates a notice, dated yesterday at 20:00. A date without an hour means 17:00, while `day(0,
 * 20)` is this evening at eight.
 */
const menu = (day: Day): ProjectSeed => ({
  name: 'Winter menu',
  description: 'Six new things for the cold months, on the counter before the first frost.',
  owner: olivia,
  workspace,
  createdAt: day(-20),
  updatedAt: day(-1, 9),
  startDate: day(-20),
  dueDate: day(18),
  assignees: [marek],
  shares: { [deniz]: ['view'] },
  tasks: [
    {
      title: 'Choose the six recipes',
      status: 'done',
      priority: 'high',
      assignees: [olivia, marek],
      createdAt: day(-19),
      dueDate: day(-6),
      subtasks: [
        { title: 'Ask the regulars what they miss', status: 'done', assignees: [marek], createdAt: day(-19) },
        { title: 'Taste evening with the team', status: 'done', createdAt: day(-18) },
      ],
    },
    {
      title: 'Test bakes',
      description: 'Two rounds for each recipe. Write down oven, time and what went wrong.',
      status: 'doing',
      priority: 'urgent',
      assignees: [marek],
      createdAt: day(-12),
      startDate: day(-5),
      dueDate: day(2),
      subtasks: [
        { title: 'Cardamom buns', status: 'done', assignees: [marek], createdAt: day(-12) },
        {
          title: 'Rye bread with walnuts',
          status: 'doing',
          priority: 'high',
          assignees: [marek],
          createdAt: day(-12),
          dueDate: day(1),
          subtasks: [
            { title: 'Feed the rye starter', assignees: [marek], createdAt: day(-4), dueDate: day(0, 20) },
            { title: 'Try it with less honey', createdAt: day(-4) },
          ],
        },
        { title: 'Pear and almond tart', createdAt: day(-12), dueDate: day(2) },
      ],
      messages: [
        { from: olivia, text: 'How is the rye coming along?', at: day(-1, 10) },
        { from: marek, text: 'Better every day. The third one had a proper crust.', at: day(-1, 11) },
        { from: marek, text: 'Keep some room for the buns at lunch!', at: day(-1, 20), unreadBy: [olivia] },
      ],
      notes: [
        {
          title: 'What we learned so far',
          richContent:
            '<p><strong>Buns:</strong> 12 minutes at 210°, not 15.</p><p><strong>Rye:</strong> needs a whole night. The short version tastes flat.</p>',
          createdAt: day(-3),
        },
      ],
      checklists: [
        {
          fileName: 'Shopping for the test bakes',
          createdAt: day(-4),
          items: [
            { text: 'Rye flour, 5 kg', doneBy: [marek] },
            { text: 'Green cardamom', doneBy: [marek] },
            'Walnuts',
            { text: 'Pears that are not too ripe', priority: 'high' },
            'Ground almonds',
          ],
        },
      ],
    },
    {
      title: 'Work out the prices',
      priority: 'medium',
      assignees: [olivia],
      createdAt: day(-8),
      dueDate: day(6),
    },
    {
      title: 'Draw the new menu board',
      description: 'Chalk, with room for the soup of the day.',
      priority: 'low',
      assignees: [deniz],
      createdAt: day(-8),
      dueDate: day(12),
    },
  ],
  notes: [
    {
      title: 'The idea in three lines',
      richContent:
        '<p>Warm, simple, from around here.</p><ul><li>Nothing that takes three people</li><li>One surprise, at most</li><li>Two things without nuts</li></ul>',
      createdAt: day(-19),
    },
  ],
});

/**
 * Shows two states that `plant` derives. `submittedBy` on "Compare three offers" turns into a
 * review and the status `doing`, dated by the task's `updatedAt`, yesterday at 15:00; a `status`
 * given beside it would be overwritten. `blockedNote` on "Measure the back door" sets `blockedBy`
 * to the first assignee and `blockedAt` to the update time. As that task has no `updatedAt`, its
 * creation ten days ago counts, and with `day(-1)` as due date it is also a day late.
 */
const kitchen = (day: Day): ProjectSeed => ({
  name: 'New oven',
  description: 'The old one had a good life. Work here is looked over before it counts as done.',
  owner: olivia,
  workspace,
  createdAt: day(-30),
  updatedAt: day(-1, 19),
  startDate: day(-30),
  dueDate: day(25),
  requireTaskApproval: true,
  assignees: [marek],
  tasks: [
    {
      title: 'Compare three offers',
      priority: 'high',
      assignees: [marek],
      submittedBy: marek,
      createdAt: day(-14),
      updatedAt: day(-1, 15),
      dueDate: day(1),
    },
    {
      title: 'Measure the back door',
      status: 'doing',
      priority: 'urgent',
      assignees: [marek],
      blockedNote: 'The landlord has the key and is away until Thursday.',
      createdAt: day(-10),
      dueDate: day(-1),
    },
    {
      title: 'Plan the week without an oven',
      priority: 'medium',
      assignees: [olivia, marek],
      createdAt: day(-9),
      dueDate: day(9),
      subtasks: [
        {
          title: 'Ask Mill Lane Bakery for a night shift',
          assignees: [olivia],
          createdAt: day(-9),
          dueDate: day(4),
        },
        { title: 'Tell the cafés that we deliver to', createdAt: day(-9), dueDate: day(7) },
      ],
    },
    { title: 'Sell the old oven', priority: 'onhold', createdAt: day(-9) },
  ],
  checklists: [
    {
      fileName: 'Before the delivery',
      createdAt: day(-9),
      items: [
        'Power line checked',
        'Floor cleared',
        'Two strong people at 7 in the morning',
        'Old oven unplugged',
      ],
    },
  ],
});

/**
 * Here the usual owner of the bakery is a guest of the project: `shares` gives view and edit
 * rights, recorded as granted by the project's owner at its creation time, sixteen days ago. The
 * tasks carry no shares of their own, since `plant` hands down owner and workspace but not
 * `shares`.
 */
const website = (day: Day): ProjectSeed => ({
  name: 'Website',
  description: 'Opening hours, the menu and a way to order a birthday cake.',
  owner: marek,
  workspace,
  createdAt: day(-16),
  updatedAt: day(-2),
  shares: { [olivia]: ['view', 'edit'] },
  assignees: [deniz],
  tasks: [
    {
      title: 'Take pictures in the morning light',
      status: 'doing',
      priority: 'medium',
      assignees: [deniz],
      createdAt: day(-10),
      dueDate: day(3),
    },
    { title: 'Write the page about us', assignees: [olivia], createdAt: day(-10), dueDate: day(8) },
    {
      title: 'Order form for cakes',
      priority: 'high',
      assignees: [marek],
      createdAt: day(-9),
      dueDate: day(14),
    },
  ],
});

/**
 * "Packing the van" sets `completionMode` to `individual`, so the tick on the coins is stored
 * under the id of the person who made it and the other assignee still has that item open. Without
 * the mode it would go under `all`. The second message has one unread reader and so adds one
 * notice.
 */
const stall = (day: Day): ProjectSeed => ({
  name: 'Saturday market',
  description: 'Our stall between the flowers and the fish.',
  owner: marek,
  workspace,
  createdAt: day(-40),
  updatedAt: day(-5),
  assignees: [olivia],
  tasks: [
    {
      title: 'Renew the permit',
      priority: 'urgent',
      assignees: [olivia],
      createdAt: day(-6),
      dueDate: day(4),
      messages: [
        { from: marek, text: 'The office is closed on Mondays.', at: day(-2, 9) },
        { from: olivia, text: 'Then I go on Tuesday and bring buns.', at: day(-1, 21), unreadBy: [marek] },
      ],
    },
    { title: 'Find a lighter table', priority: 'low', createdAt: day(-6) },
  ],
  checklists: [
    {
      fileName: 'Packing the van',
      createdAt: day(-30),
      completionMode: 'individual',
      assignees: [marek, olivia],
      items: [
        'Tent and weights',
        { text: 'Change in small coins', doneBy: [olivia] },
        'Paper bags',
        'Card reader, charged',
        'Sign with the prices',
      ],
    },
  ],
});

/**
 * `isArchived` becomes an `archivedAt` equal to the project's `updatedAt`, 110 days ago; without
 * `updatedAt` it would be the creation time. The task and the note inside do not inherit the flag,
 * so their own `archivedAt` stays null.
 */
const festival = (day: Day): ProjectSeed => ({
  name: 'Summer festival',
  description: 'Sold out by four. Worth reading before the next one.',
  owner: olivia,
  workspace,
  createdAt: day(-170),
  updatedAt: day(-110),
  isArchived: true,
  tasks: [
    { title: 'Write down what to do better', status: 'done', createdAt: day(-112), updatedAt: day(-110) },
  ],
  notes: [
    {
      title: 'For the next festival',
      richContent: '<p>Twice the lemonade. Half the cake. A second till.</p>',
      createdAt: day(-110),
    },
  ],
});
