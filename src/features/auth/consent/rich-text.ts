import { siteUrl } from '@/data/connection/server-address';

export type TextPiece = { text: string; url?: string };

const LINK = /\[([^\]]+)\]\(([^)]+)\)/g;

const addressOf = (target: string): string => (/^https?:/i.test(target) ? target : siteUrl(target));

/** Cuts a text at its links, which are written `[label](target)`. */
export function piecesOf(text: string): TextPiece[] {
  const pieces: TextPiece[] = [];
  let end = 0;
  for (const link of text.matchAll(LINK)) {
    const [whole, label = '', target = ''] = link;
    if (link.index > end) pieces.push({ text: text.slice(end, link.index) });
    pieces.push({ text: label, url: addressOf(target) });
    end = link.index + whole.length;
  }
  if (end < text.length) pieces.push({ text: text.slice(end) });
  return pieces;
}
