export { BlankNoteScreen as default } from '@/features/notes';
