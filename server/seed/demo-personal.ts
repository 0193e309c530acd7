/*
 * Builds the demo data that belongs to no workspace project: three projects of single people,
 * loose notes and two checklists, as plain objects that `plant` turns into records. `demoSeed`
 * calls it once and puts the three lists into the whole seed. Dates go through `day`, so the
 * picture moves along with the time of seeding. `underline(140, 24, 250)` gives twelve points;
 * dividing by 11 puts the first at x 24 and the last at exactly 250, while the sine keeps y
 * between 138 and 142. The drawing's anchor repeats words from the note's third paragraph, so edit
 * both together.
 */
import type { Day } from './demo.ts';
import type { Seed } from './types.ts';

/**
 * Has to match the workspace name in `demoSeed` letter for letter, because `plant` searches by
 * name and throws when it finds none. Records here that leave it out, such as "Presents", go to
 * their owner's personal workspace instead.
 */
const workspace = 'Harbour Bakery';
/**
 * Addresses stand in for ids until `plant` looks them up, so each needs an account from
 * `demoPeople`; an unknown one stops the seeding with an error.
 */
const olivia = 'owner@example.com';
/**
 * Gets `view` and `edit` on "Moving house" through `shares`, which is stored apart from
 * `assignees`: those become the `people` of a record.
 */
const marek = 'member@example.com';
/**
 * Ticks two items of "Opening the shop". That list sets no `completionMode`, so each tick is
 * stored once under the key `all`, with this person as `by` and the list's `updatedAt`, seven
 * o'clock yesterday, as its time.
 */
const deniz = 'guest@example.com';

/** A slightly wavy line, as drawn by hand. */
const underline = (y: number, from: number, to: number) => ({
  color: '#C0392B',
  width: 3,
  points: Array.from({ length: 12 }, (_, step) => ({
    x: from + ((to - from) * step) / 11,
    y: y + Math.sin(step * 1.7) * 2,
  })),
});

/** What the three demo people do for themselves, and the loose notes and checklists of the bakery. */
export const demoPersonal = (day: Day) =>
  ({
    projects: [
      {
        name: 'Moving house',
        description: 'Two rooms, one cat, far too many books.',
        owner: olivia,
        createdAt: day(-12),
        dueDate: day(30),
        shares: { [marek]: ['view', 'edit'] },
        tasks: [
          {
            title: 'Give notice for the old flat',
            status: 'done',
            priority: 'urgent',
            createdAt: day(-12),
            dueDate: day(-4),
          },
          {
            title: 'Find a van',
            priority: 'high',
            assignees: [marek],
            createdAt: day(-11),
            dueDate: day(10),
          },
          {
            title: 'Pack',
            status: 'doing',
            createdAt: day(-11),
            dueDate: day(27),
            subtasks: [
              { title: 'Books', status: 'doing', createdAt: day(-11) },
              { title: 'Kitchen, last of all', createdAt: day(-11) },
            ],
          },
        ],
      },
      {
        name: 'Half marathon',
        description: 'Under two hours, or at least still smiling.',
        owner: marek,
        createdAt: day(-25),
        dueDate: day(60),
        tasks: [
          { title: 'Run 12 km without a break', status: 'doing', createdAt: day(-8), dueDate: day(5) },
          { title: 'New shoes', priority: 'high', createdAt: day(-8), dueDate: day(3) },
        ],
      },
      {
        name: 'Learn the guitar',
        owner: deniz,
        createdAt: day(-15),
        tasks: [
          { title: 'Three chords, cleanly', status: 'done', createdAt: day(-15) },
          { title: 'One whole song', status: 'doing', createdAt: day(-7), dueDate: day(14) },
        ],
      },
    ],
    notes: [
      {
        title: 'Sourdough, the long way',
        owner: olivia,
        workspace,
        sharedWith: [marek, deniz],
        createdAt: day(-50),
        updatedAt: day(-3),
        richContent:
          '<p>Evening: 100 g starter, 375 g water, 500 g flour. Mix, wait 40 minutes, add 10 g salt.</p><p>Fold four times, every half hour. Then into the cold until morning.</p><p>Bake at 240° with steam for 20 minutes, then 25 more at 210°.</p><table><tbody><tr><th><p>Flour</p></th><th><p>Water</p></th></tr><tr><td><p>Wheat</p></td><td><p>75 %</p></td></tr><tr><td><p>Rye</p></td><td><p>85 %</p></td></tr></tbody></table>',
        drawingData: [
          {
            ...underline(140, 24, 250),
            anchor: {
              index: 2,
              key: 'Bake at 240° with steam for 20 minutes, then 25 more at 210°',
              top: 119.2,
            },
          },
        ],
      },
      {
        title: 'Presents',
        owner: olivia,
        createdAt: day(-6),
        richContent: '<p>Mum: the blue teapot</p><p>Marek: running socks. Again.</p>',
      },
      {
        title: 'Songs to learn',
        owner: deniz,
        createdAt: day(-9),
        richContent: '<p>Something slow to begin with.</p>',
      },
      {
        title: 'Old price list',
        owner: olivia,
        createdAt: day(-90),
        isTrashed: true,
        richContent: '<p>From spring.</p>',
      },
    ],
    checklists: [
      {
        fileName: 'Opening the shop',
        owner: olivia,
        workspace,
        assignees: [marek, deniz],
        createdAt: day(-60),
        updatedAt: day(-1, 7),
        items: [
          { text: 'Lights and music', doneBy: [deniz] },
          { text: 'First coffee, for the machine and for us', doneBy: [deniz] },
          'Bread on the shelves',
          'Board outside',
          'Change in the till',
        ],
      },
      {
        fileName: 'Groceries',
        owner: marek,
        createdAt: day(-2),
        items: ['Oats', { text: 'Bananas', doneBy: [marek] }, 'Something green'],
      },
    ],
  }) satisfies Seed;
