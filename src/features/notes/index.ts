export { NoteInlineDraft } from './draft/NoteInlineDraft';
export { NoteInlineDetail } from './in-task/NoteInlineDetail';
export { NotesScreen } from './my-notes/NotesScreen';
export { BlankNoteScreen } from './screen/BlankNoteScreen';
