export { NoteInlineDraft } from './draft/NoteInlineDraft';
export { NoteInlineDetail } from './in-task/NoteInlineDetail';
export { BlankNoteScreen } from './screen/BlankNoteScreen';
