import type { EditorView } from '@tiptap/pm/view';
import { post } from './elements';

const MARKS = [/#{1,6}\s/, /\*\*[^*]+\*\*/, /[-*+]\s/, /\d+\.\s/, /```/, /\|.+\|/];
const MAX_MARKDOWN = 200_000;

/** Hands pasted markdown to the app, which sends it back as HTML. */
export function handlePaste(_view: EditorView, { clipboardData }: ClipboardEvent): boolean {
  // What was copied in an editor like this one keeps its form as it is.
  if (clipboardData?.getData('text/html').includes('data-pm-slice')) return false;
  const text = clipboardData?.getData('text/plain') ?? '';
  if (text.length > MAX_MARKDOWN || !MARKS.some((mark) => mark.test(text))) return false;
  post({ type: 'markdown-paste', payload: text });
  return true;
}
