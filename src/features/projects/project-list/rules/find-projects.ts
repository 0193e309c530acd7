import type { Id, Project } from '@/data/records';

type Input = {
  query: string;
  /** Lower case by the rules of the app's language. */
  lower: (text: string) => string;
  titlesOf: (projectId: Id) => readonly string[];
};

/** The projects whose name or tasks contain the query. */
export function findProjects(projects: readonly Project[], { query, lower, titlesOf }: Input): Project[] {
  const wanted = lower(query).trim();
  if (!wanted) return [];
  return projects.filter(({ _id, name }) => lower([name ?? '', ...titlesOf(_id)].join(' ')).includes(wanted));
}
