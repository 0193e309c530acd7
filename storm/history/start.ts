import type { Seed } from '../../server/seed/types.ts';
import type { Kind } from './step.ts';

export const PEOPLE = ['ada', 'bob'];
export const emailOf = (person: string) => `${person}@example.org`;
export const PASSWORD = 'password';

/** How every text begins that only this person may ever see. */
export const secretOf = (person: string) => `${person}'s `;

/** The name of the workspace whose records are open to everybody. */
export const COMPANY = 'company';

/** A record that is there before a history begins. */
export type Known = {
  name: string;
  kind: Kind;
  /** The only person who may see it; null if it belongs to the company. */
  person: string | null;
};

const known = (name: string, kind: Kind, person: string | null): Known => ({ name, kind, person });

export const KNOWN: Known[] = [null, ...PEOPLE].flatMap((person) => {
  const name = person ? secretOf(person) : `${COMPANY} `;
  return [
    known(`${name}project`, 'project', person),
    known(`${name}task`, 'task', person),
    known(`${name}other task`, 'task', person),
    known(`${name}note`, 'note', person),
    known(`${name}checklist`, 'checklist', person),
  ];
});

/** The records of `KNOWN` as seed data for the server. Everybody may do everything with the company's. */
export const START: Seed = {
  people: PEOPLE.map((person) => ({ email: emailOf(person), password: PASSWORD })),
  workspaces: [
    { name: COMPANY, members: { [emailOf('ada')]: 'owner' as const, [emailOf('bob')]: 'admin' as const } },
  ],
  projects: recordsOf('project').map(({ place, name }) => ({
    ...place,
    name,
    tasks: recordsOf('task')
      .filter((task) => task.person === place.person)
      .map((task) => ({ title: task.name })),
  })),
  notes: recordsOf('note').map(({ place, name }) => ({ ...place, title: name })),
  checklists: recordsOf('checklist').map(({ place, name }) => ({
    ...place,
    fileName: name,
    items: ['one', 'two'],
  })),
};

function recordsOf(kind: Kind) {
  return KNOWN.filter((record) => record.kind === kind).map(({ name, person }) => ({
    name,
    person,
    place: { person, owner: emailOf(person ?? 'ada'), ...(person ? {} : { workspace: COMPANY }) },
  }));
}
