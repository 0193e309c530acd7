import type { Seed, TaskSeed } from './seed/types.ts';

export const largeOwner = 'large@example.com';

/** 10,000 tasks in 200 projects, 1,000 notes and 500 checklists of one person, for measuring. */
export function largeSeed(now: number, password: string): Seed {
  const at = (minutes: number) => new Date(now - minutes * 60_000).toISOString();
  const numbers = (count: number) => Array.from({ length: count }, (_, index) => index + 1);
  const statuses = ['todo', 'doing', 'done'] as const;
  const priorities = ['urgent', 'high', 'medium', 'low'] as const;

  const task = (project: number, number: number, subtasks: TaskSeed[] = []): TaskSeed => ({
    title: `Task ${project}.${number}`,
    description: 'Something that has to be done, with a line or two about how.',
    status: statuses[number % 3],
    priority: priorities[number % 4],
    createdAt: at(project * 100 + number),
    dueDate: at(-number * 600),
    assignees: number % 5 === 0 ? [largeOwner] : [],
    subtasks,
  });
  // Ten top tasks with four subtasks each make fifty in every project.
  const tasks = (project: number) =>
    numbers(10).map((top) =>
      task(
        project,
        top * 5,
        numbers(4).map((sub) => task(project, top * 5 + sub)),
      ),
    );

  return {
    people: [{ email: largeOwner, fullName: 'Lara Large', password }],
    projects: numbers(200).map((project) => ({
      name: `Project ${project}`,
      owner: largeOwner,
      createdAt: at(project * 100),
      tasks: tasks(project),
    })),
    notes: numbers(1000).map((number) => ({
      title: `Note ${number}`,
      owner: largeOwner,
      createdAt: at(number),
      richContent: '<p>A few words that somebody wanted to keep.</p>'.repeat(3),
    })),
    checklists: numbers(500).map((number) => ({
      fileName: `Checklist ${number}`,
      owner: largeOwner,
      createdAt: at(number),
      items: numbers(10).map((item) => `Item ${item}`),
    })),
  };
}
