import { useState } from 'react';
import type { AssignedItem } from '@/data/api';
import { searchAssigned } from './rules/search';

/** Searches the items that are loaded. */
export function useAssignedSearch(items: readonly AssignedItem[]) {
  const [isOpen, setOpen] = useState(false);
  const [query, setQuery] = useState('');
  return {
    isOpen,
    query,
    setQuery,
    results: isOpen ? searchAssigned(items, query) : [],
    open: () => setOpen(true),
    close: () => {
      setOpen(false);
      setQuery('');
    },
  };
}
