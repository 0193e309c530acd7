import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ProjectSearch } from '@/shell/project-search';
import { routeOf } from './actions/card-route';
import { useHub, useHubScreen } from './HubContext';
import { findRows, type HubSearchRow, searchRows } from './rules/search-rows';

/** Finds among everything that the hub knows, without asking the server. */
export function HubSearch() {
  const router = useRouter();
  const { screen, content } = useHub();
  const isOpen = useHubScreen(screen, ({ isSearchOpen }) => isSearchOpen);
  const [query, setQuery] = useState('');
  const isSearching = isOpen && query.trim() !== '';
  // Made for the first letter, and kept while the query changes.
  const rows = isSearching ? searchRows(content) : [];

  const close = () => {
    screen.set({ isSearchOpen: false });
    setQuery('');
  };
  const handleSearchResult = ({ type, id, title }: HubSearchRow) => {
    close();
    router.push(routeOf({ type, id, name: title }));
  };
  return (
    <ProjectSearch
      visible={isOpen}
      query={query}
      results={findRows(rows, query)}
      onChangeQuery={setQuery}
      onClose={close}
      onSelect={handleSearchResult}
    />
  );
}
