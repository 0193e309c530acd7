/*
 * Puts the whole demo together as one `Seed`: accounts, two workspaces, friendships, projects,
 * notes, checklists, reminders and a support request. `demoSeed` makes a single `day` function
 * from `now` and passes it to the three content modules, so their dates share one starting point.
 * Nothing is stored here; `plant` does that, in an order of its own.
 */
import { demoPersonal } from './demo-personal.ts';
import { demoProjects } from './demo-projects.ts';
import { demoReminders } from './demo-reminders.ts';
import type { Seed } from './types.ts';

/**
 * The roles count for the bakery workspace alone and are left out of the accounts. One of them
 * must be `owner`, or `plant` refuses the workspace. `as const` keeps each role as an exact value,
 * not just a string.
 */
export const demoPeople = [
  { email: 'owner@example.com', fullName: 'Olivia Hart', role: 'owner' },
  { email: 'member@example.com', fullName: 'Marek Zieliński', role: 'member' },
  { email: 'guest@example.com', fullName: 'Deniz Kaya', role: 'guest' },
] as const;

/** Somebody from outside, whom nobody signs in as. */
const neighbour = 'neighbour@example.com';

/** The time so many days from now, at five in the afternoon unless `hour` says otherwise. */
export type Day = (offset: number, hour?: number) => string;

/** Three people who run a small bakery, and a neighbour from another one. */
export function demoSeed(now: number, password: string): Seed {
  const day: Day = (offset, hour = 17) => {
    // A fresh date for each call, because the setters below change it in place.
    const date = new Date(now);
    // Days beyond the end of a month roll over: 30 March with an offset of 3 becomes 2 April.
    date.setDate(date.getDate() + offset);
    // Sets the hour in the server's time zone, after the day, so 17 stays five o'clock there even
    // when the clocks change in between.
    date.setHours(hour, 0, 0, 0);
    return date.toISOString();
  };
  const personal = demoPersonal(day);
  return {
    people: [
      ...demoPeople.map(({ email, fullName }) => ({ email, fullName, password })),
      { email: neighbour, fullName: 'Irmak Demir' },
    ],
    workspaces: [
      {
        name: 'Harbour Bakery',
        description: 'Bread, buns and coffee by the old harbour.',
        members: Object.fromEntries(demoPeople.map(({ email, role }) => [email, role])),
        teams: [
          {
            name: 'Early shift',
            description: 'Ovens on at four, doors open at seven.',
            color: '#f59e0b',
            members: { 'member@example.com': 'lead', 'guest@example.com': 'member' },
          },
        ],
        invites: { 'nora@example.com': 'member' },
      },
      {
        name: 'Mill Lane Bakery',
        description: 'Our friends up the hill.',
        members: { [neighbour]: 'owner' },
        invites: { 'owner@example.com': 'member', 'member@example.com': 'guest' },
      },
    ],
    friends: [['owner@example.com', 'member@example.com']],
    friendRequests: [
      [neighbour, 'owner@example.com'],
      ['guest@example.com', 'owner@example.com'],
      ['member@example.com', neighbour],
    ],
    projects: [...demoProjects(day), ...personal.projects],
    notes: personal.notes,
    checklists: personal.checklists,
    reminders: demoReminders(day),
    supportRequests: [
      {
        owner: 'owner@example.com',
        subject: 'The order of my checklists changes',
        description: 'Since yesterday the checklists of the bakery stand in another order each morning.',
        workspace: 'Harbour Bakery',
        status: 'waiting_user',
        messages: [
          { body: 'Thank you for telling us. Does it also happen with the lists that you made yourself?' },
        ],
      },
    ],
  };
}
