import { useState } from 'react';
import { lowerIn, useAppLanguage, useTranslation } from '@/i18n';
import { ProjectSearch } from '@/shell/project-search';
import { findWritten, type NoteOrChecklist, type WrittenKind } from './written-kind';

type Props<T extends NoteOrChecklist> = {
  kind: WrittenKind<T>;
  items: readonly T[];
  isOpen: boolean;
  onClose: () => void;
  onOpen: (item: T) => void;
};

/** Finds notes or checklists by what is written in them. */
export function WrittenFinder<T extends NoteOrChecklist>({ kind, items, isOpen, onClose, onOpen }: Props<T>) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const [query, setQuery] = useState('');
  const close = () => {
    setQuery('');
    onClose();
  };
  const found = isOpen ? findWritten(items, query, kind.textOf, (text) => lowerIn(language, text)) : [];
  return (
    <ProjectSearch
      visible={isOpen}
      query={query}
      results={found.map((item) => ({
        type: kind.type,
        id: item._id,
        title: kind.titleOf(item) || t(`${kind.texts}.untitled`),
        item,
      }))}
      placeholder={t(`${kind.texts}.search.placeholder`)}
      prompt={t(`${kind.texts}.search.prompt`)}
      onChangeQuery={setQuery}
      onClose={close}
      onSelect={({ item }) => {
        close();
        onOpen(item);
      }}
    />
  );
}
