import { useState } from 'react';
import { api } from '@/data/api';
import type { Id, Project } from '@/data/records';
import { type TaskRow, taskRows } from './targets';

/** What an expanded row contains. After a failure, the next press reads it again. */
export type Inside<T> = T[] | 'loading' | 'failed' | undefined;

/** Rows that open one at a time. The content of a row is read when it is opened for the first time. */
function useOpenRow<T>(read: (id: Id) => Promise<T[]>) {
  const [openId, setOpenId] = useState<Id | null>(null);
  const [held, setHeld] = useState<Record<Id, Inside<T>>>({});

  function toggle(id: Id) {
    const isMissing = held[id] === undefined || held[id] === 'failed';
    const isOpening = openId !== id || isMissing;
    setOpenId(isOpening ? id : null);
    if (!isOpening || !isMissing) return;
    const hold = (inside: Inside<T>) => setHeld((all) => ({ ...all, [id]: inside }));
    hold('loading');
    read(id).then(hold, () => hold('failed'));
  }

  return { openId, inside: (id: Id): Inside<T> => held[id], toggle, close: () => setOpenId(null) };
}

async function readProjects(workspaceId: Id): Promise<Project[]> {
  const projects = await api.getProjects({ workspaceId }, { optional: true });
  return Array.isArray(projects) ? projects : [];
}

async function readTasks(projectId: Id): Promise<TaskRow[]> {
  const tasks = await api.getTasks(projectId, { optional: true });
  return taskRows(Array.isArray(tasks) ? tasks : []);
}

/** The projects and tasks that something can be moved to. */
export function usePlaces() {
  const workspaces = useOpenRow(readProjects);
  const projects = useOpenRow(readTasks);
  return {
    workspaces: {
      ...workspaces,
      toggle(id: Id) {
        projects.close();
        workspaces.toggle(id);
      },
    },
    projects,
  };
}
