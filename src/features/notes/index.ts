export { NoteInlineDraft } from './draft/NoteInlineDraft';
export { BlankNoteScreen } from './screen/BlankNoteScreen';
