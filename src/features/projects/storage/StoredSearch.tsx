/*
 * Connects the search dialog to the items on the page. The query is the only state: rows are
 * derived from the items and matched against it on each render.
 */
import { useState } from 'react';
import { type ResourceItem, resourceKey } from '@/data/resource-item';
import { ProjectSearch } from '@/shell/project-search';
import { findRows, searchRows } from './rules/search-rows';
import type { StoredTexts } from './texts';

type Props = {
  isOpen: boolean;
  items: readonly ResourceItem[];
  texts: StoredTexts;
  onClose: () => void;
  onSelect: (item: ResourceItem) => void;
};

/** Searches the shown items. */
export function StoredSearch({ isOpen, items, texts, onClose, onSelect }: Props) {
  const [query, setQuery] = useState('');
  const isSearching = isOpen && query.trim() !== '';
  // Built at the first letter, and cached while the query changes.
  const rows = isSearching ? searchRows(items, texts.untitled) : [];

  // Clears the query as well, so the next search starts empty.
  const close = () => {
    setQuery('');
    onClose();
  };
  return (
    <ProjectSearch
      {...texts.search}
      visible={isOpen}
      query={query}
      results={findRows(rows, query)}
      onChangeQuery={setQuery}
      onClose={close}
      onSelect={({ type, id }) => {
        close();
        // A result carries only type and id, so its key is put together again and must match the
        // form of resourceKey. If the item has left the list, nothing opens.
        const found = items.find((item) => resourceKey(item) === `${type}-${id}`);
        if (found) onSelect(found);
      }}
    />
  );
}
