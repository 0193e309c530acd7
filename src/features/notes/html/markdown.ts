import { Marked, type RendererObject, type Tokens } from 'marked';
import { escapeHtml, escapeLine } from './escape';
import { isImageTarget, isLinkTarget } from './targets';

const MARKS = [
  /^#{1,6}\s/m,
  /\*\*[^*]+\*\*/,
  /(?:^|\s)\*[^*]+\*(?=\s|$)/,
  /^[-*+]\s/m,
  /^\d+\.\s/m,
  /^>\s/m,
  /```[\s\S]*?```/,
  /`[^`]+`/,
  /^\|.+\|.+\|/m,
  /^---$/m,
];

export const containsMarkdown = (text: unknown): boolean =>
  typeof text === 'string' && text.trim() !== '' && MARKS.some((mark) => mark.test(text));

const title = (text: string | null | undefined) => (text ? ` title="${escapeHtml(text)}"` : '');

const output: RendererObject = {
  text(text) {
    return 'tokens' in text && text.tokens ? this.parser.parseInline(text.tokens) : escapeLine(text.text);
  },
  link(link: Tokens.Link) {
    const content = this.parser.parseInline(link.tokens);
    if (!isLinkTarget(link.href)) return content;
    return `<a href="${escapeHtml(link.href)}"${title(link.title)}>${content}</a>`;
  },
  image: ({ href, text, title: name }: Tokens.Image) =>
    isImageTarget(href)
      ? `<img src="${escapeHtml(href)}" alt="${escapeHtml(text)}"${title(name)}>`
      : escapeHtml(text),
};

const nothing = () => undefined;

/**
 * Reads markdown as people type it. But for the formatting, every sign stays as it was typed: tags and character
 * references are text, no line vanishes, and links lead only where a note may link to.
 */
export const createParser = (lists: RendererObject = {}): Marked =>
  new Marked(
    { gfm: true, breaks: true },
    { tokenizer: { html: nothing, tag: nothing, def: nothing }, renderer: { ...output, ...lists } },
  );

const parser = createParser();

/** Markdown as HTML for the editor. */
export function markdownToHtml(markdown: unknown): string {
  const text = typeof markdown === 'string' ? markdown.trim() : '';
  if (!text) return '<p></p>';
  try {
    return (parser.parse(text, { async: false }) as string).trim() || '<p></p>';
  } catch (error) {
    console.error('Markdown parse error:', error);
    return `<p>${escapeHtml(text)}</p>`;
  }
}
