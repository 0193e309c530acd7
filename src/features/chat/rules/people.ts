import type { Comment } from '@/data/api';
import type { Person } from '@/data/records';

type Author = Pick<Comment, 'authorEmail' | 'authorName'>;

/** The author's current name, not the one at the time of writing. */
export const senderName = ({ authorEmail, authorName }: Author, people: readonly Person[]): string =>
  people.find(({ email }) => email === authorEmail)?.fullName || authorName || authorEmail || '';

type Quoted = {
  authorName?: string;
  authorEmail?: string;
  text?: string;
  imageUrl?: string | null;
  fileName?: string | null;
};

/** The name and the text by which a quoted message is shown. */
export function quoteTexts(quoted: Quoted, words: { message: string; photo: string }) {
  return {
    name: quoted.authorName || quoted.authorEmail || words.message,
    text: quoted.text || (quoted.imageUrl ? words.photo : quoted.fileName) || words.message,
  };
}
