import { useState } from 'react';
import type { AssignedItem } from '@/data/api';
import { isProjectShut } from '@/data/project-lock';
import { useProjectLock } from '@/ui/project-lock';
import { factsOf } from './rules/item';
import { searchAssigned } from './rules/search';

/** Searches the items that are loaded. What lies in a locked project isn't found. */
export function useAssignedSearch(items: readonly AssignedItem[]) {
  const lock = useProjectLock();
  const [isOpen, setOpen] = useState(false);
  const [query, setQuery] = useState('');
  const isReadable = (item: AssignedItem) => {
    const { projectId } = factsOf(item);
    const project = typeof projectId === 'object' ? projectId?._id : projectId;
    // While nobody knows which projects are locked, each of them may be.
    return !project || (lock.loaded && !isProjectShut(lock, project));
  };
  return {
    isOpen,
    query,
    setQuery,
    results: isOpen ? searchAssigned(items.filter(isReadable), query) : [],
    open: () => setOpen(true),
    close: () => {
      setOpen(false);
      setQuery('');
    },
  };
}
