import { useState } from 'react';
import type { AssignedItem } from '@/data/api';
import { useAppLanguage } from '@/i18n';
import { searchAssigned } from './rules/search';

/** Searches the items that are loaded. */
export function useAssignedSearch(items: readonly AssignedItem[]) {
  const { language } = useAppLanguage();
  const [isOpen, setOpen] = useState(false);
  const [query, setQuery] = useState('');
  return {
    isOpen,
    query,
    setQuery,
    results: isOpen ? searchAssigned(items, query, language) : [],
    open: () => setOpen(true),
    close: () => {
      setOpen(false);
      setQuery('');
    },
  };
}
