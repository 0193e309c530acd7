/*
 * Keeps the typed query here, reads whether the search is open from the shared screen store, and
 * turns the loaded content into rows that findRows narrows down. Choosing a row closes the search
 * before the record's page opens.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { ProjectSearch } from '@/shell/project-search';
import { routeOf } from './actions/card-route';
import { useHub, useHubScreen } from './HubContext';
import { findRows, type HubSearchRow, searchRows } from './rules/search-rows';

/** Searches everything that the hub has loaded, without asking the server. */
export function HubSearch() {
  const router = useRouter();
  const { screen, content } = useHub();
  const isOpen = useHubScreen(screen, ({ isSearchOpen }) => isSearchOpen);
  const [query, setQuery] = useState('');
  // Blanks alone don't count as a query, so typing only spaces builds no rows.
  const isSearching = isOpen && query.trim() !== '';
  // Built at the first letter, and cached while the query changes.
  const rows = isSearching ? searchRows(content) : [];

  // The open flag lives in the screen store and the query in this component, so closing has to
  // reset both.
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
