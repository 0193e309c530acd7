export { NoteInlineDraft } from './draft/NoteInlineDraft';
