export { NoteInlineDraft } from './draft/NoteInlineDraft';
export { plainLines } from './html/plain-lines';
export { NoteInlineDetail } from './in-task/NoteInlineDetail';
export { NotesScreen } from './my-notes/NotesScreen';
export { BlankNoteScreen } from './screen/BlankNoteScreen';
export { addTextToNote } from './store/add-text';
