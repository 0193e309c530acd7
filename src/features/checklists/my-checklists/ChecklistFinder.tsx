/*
 * Searches the checklists it is given as the user types and shows the matches in the shared search
 * view. The query lives here and the matches are worked out on each render, so nothing has to be
 * kept in step. Choosing a result closes the search and hands the whole checklist to the caller.
 */
import { useState } from 'react';
import type { Checklist } from '@/data/records';
import { lowerIn, useAppLanguage, useTranslation } from '@/i18n';
import { ProjectSearch } from '@/shell/project-search';
import { findChecklists } from './find-checklists';

type Props = {
  isOpen: boolean;
  checklists: readonly Checklist[];
  onClose: () => void;
  onOpen: (checklist: Checklist) => void;
};

/** Finds checklists by their names and their items. */
export function ChecklistFinder({ isOpen, checklists, onClose, onOpen }: Props) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const [query, setQuery] = useState('');
  const close = () => {
    // The component can stay mounted while closed, so the query is emptied here for the next
    // opening.
    setQuery('');
    onClose();
  };
  // While closed, the texts of all checklists needn't be searched on each render.
  const found = isOpen ? findChecklists(checklists, query, (text) => lowerIn(language, text)) : [];
  return (
    <ProjectSearch
      visible={isOpen}
      query={query}
      results={found.map((checklist) => ({
        type: 'checklist' as const,
        id: checklist._id,
        title: checklist.fileName || t('checklists.untitled'),
        checklist,
      }))}
      placeholder={t('checklists.search.placeholder')}
      prompt={t('checklists.search.prompt')}
      onChangeQuery={setQuery}
      onClose={close}
      onSelect={({ checklist }) => {
        // Closes first, so the search is already on its way out when the caller opens the
        // checklist.
        close();
        onOpen(checklist);
      }}
    />
  );
}
