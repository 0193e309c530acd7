import { useState } from 'react';
import type { Note } from '@/data/records';
import { lowerIn, useAppLanguage, useTranslation } from '@/i18n';
import { ProjectSearch } from '@/shell/project-search';
import { findNotes } from './find-notes';

type Props = {
  isOpen: boolean;
  notes: readonly Note[];
  onClose: () => void;
  onOpen: (note: Note) => void;
};

/** Finds notes by their titles and their texts. */
export function NoteFinder({ isOpen, notes, onClose, onOpen }: Props) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const [query, setQuery] = useState('');
  const close = () => {
    setQuery('');
    onClose();
  };
  const found = isOpen ? findNotes(notes, query, (text) => lowerIn(language, text)) : [];
  return (
    <ProjectSearch
      visible={isOpen}
      query={query}
      results={found.map((note) => ({
        type: 'note' as const,
        id: note._id,
        title: note.title || t('notesPage.untitled'),
        note,
      }))}
      placeholder={t('notesPage.search.placeholder')}
      prompt={t('notesPage.search.prompt')}
      onChangeQuery={setQuery}
      onClose={close}
      onSelect={({ note }) => {
        close();
        onOpen(note);
      }}
    />
  );
}
