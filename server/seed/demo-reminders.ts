import type { Day } from './demo.ts';
import type { ReminderSeed } from './types.ts';

const workspace = 'Harbour Bakery';
const olivia = 'owner@example.com';
const marek = 'member@example.com';
const deniz = 'guest@example.com';

// None starts around today: when the first time of a reminder is due, the app shows a window over whatever
// somebody tries out.
export const demoReminders = (day: Day): ReminderSeed[] => [
  {
    title: 'Switch on the big oven',
    description: 'It needs forty minutes to get hot.',
    owner: olivia,
    workspace,
    at: day(-9, 5),
    frequency: 'weekdays',
    audience: [olivia, marek],
    completionMode: 'shared',
    isAlarm: true,
    completedBy: [olivia, marek],
  },
  {
    title: 'Feed the rye starter',
    owner: marek,
    source: { type: 'task', title: 'Feed the rye starter' },
    at: day(-3, 20),
    frequency: 'daily',
  },
  {
    title: 'Order flour',
    description: 'Rye and spelt, ten sacks each.',
    owner: olivia,
    workspace,
    at: day(-14, 11),
    frequency: 'weekly',
    audience: 'all',
    offsetsMinutes: [0, 60],
    completedBy: [deniz],
  },
  {
    title: 'Pay the rent for the shop',
    owner: olivia,
    workspace,
    // Long enough ago that its first last business day is over, whatever today's date.
    at: day(-40, 9),
    frequency: 'lastBusinessDay',
    offsetsMinutes: [0, 1440],
    completedBy: [olivia],
  },
  { title: 'Call mum', owner: olivia, at: day(-7, 19), frequency: 'weekly' },
  {
    title: 'Look for presents again',
    owner: olivia,
    at: day(3, 12),
    source: { type: 'note', title: 'Presents' },
  },
  { title: 'Long run', owner: marek, at: day(-10, 8), frequency: 'weekly' },
  { title: 'Guitar lesson', owner: deniz, at: day(-6, 18), frequency: 'weekly', isAlarm: true },
];
