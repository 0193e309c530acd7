import { useState } from 'react';
import { canShareResource } from '@/data/permissions';
import type { Note } from '@/data/records';
import { type WrittenKind, WrittenPage } from '@/features/card-page';
import type { Scope } from '@/shell/card-list';
import { visibleText } from '../rules/content';
import { useNoteChanges } from './useNoteChanges';
import { useNoteList } from './useNoteList';

const NOTES: WrittenKind<Note> = {
  type: 'note',
  texts: 'notesPage',
  pathname: '/blank-note',
  icon: 'document-text',
  emptyIcon: 'document-text-outline',
  emptyWidth: 250,
  keys: {
    assignSelected: 'notesPage.assignCount',
    assignFailed: 'notesPage.errors.assignmentFailed',
    share: 'notesPage.actions.assign',
    restore: 'notesPage.actions.restoreNote',
    unarchive: 'notesPage.actions.unarchiveNote',
    trash: 'notesPage.actions.delete',
    close: 'notesPage.actions.closeMenu',
  },
  noticeAbove: 150,
  mayShare: canShareResource,
  titleOf: ({ title }) => title,
  textOf: ({ title = '', richContent }) => `${title} ${visibleText(richContent)}`,
};

/** "/notes" */
export function NotesScreen() {
  const [scope, setScope] = useState<Scope>('active');
  const list = useNoteList(scope);
  const changes = useNoteChanges(list);
  return <WrittenPage kind={NOTES} scope={scope} onScope={setScope} list={list} changes={changes} />;
}
