import { referenceId } from '@/data/identity';
import type { Project, Reference, Workspace } from '@/data/records';

type Placed = { projectId?: Reference; workspaceId?: Reference; workspaceType?: string };

export type Scope = 'work' | 'personal';

const PERSONAL = '#6F8FA3';
const COMPANIES = ['#B98262', '#A78B5B', '#87956A', '#7E7AA6', '#6F948A'] as const;

export const projectOf = <T extends Pick<Project, '_id'>>(
  { projectId }: Placed,
  projects: readonly T[],
): T | undefined => {
  const id = referenceId(projectId);
  return id ? projects.find((project) => referenceId(project) === id) : undefined;
};

/** Whether something belongs to a company. An unknown workspace counts as a company's. */
export function scopeOf(item: Placed, projects: readonly Project[], workspaces: readonly Workspace[]): Scope {
  const id = referenceId(item.workspaceId) || referenceId(projectOf(item, projects)?.workspaceId);
  if (!id) return 'personal';
  const workspace = workspaces.find((each) => referenceId(each) === id);
  return workspace?.type === 'personal' ? 'personal' : 'work';
}

/** All work of one company has one colour. */
export function projectAccent(record?: Placed | null): string {
  const { workspaceId } = record ?? {};
  const ofWorkspace = typeof workspaceId === 'object' ? (workspaceId as { type?: string } | null)?.type : '';
  const type = String(record?.workspaceType || ofWorkspace || '').toLowerCase();
  const id = referenceId(workspaceId);
  if (!id || type === 'personal') return PERSONAL;
  let hash = 0;
  for (const character of id) hash = (Math.imul(hash, 31) + character.charCodeAt(0)) >>> 0;
  return COMPANIES[hash % COMPANIES.length] as string;
}
