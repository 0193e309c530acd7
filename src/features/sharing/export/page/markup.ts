/*
 * Builds the HTML inside the page from a payload. Plain texts pass through `escapeHtml`, while a
 * note's own HTML goes through `safeNoteHtml` instead. Sections without content come out as empty
 * strings, which is how the empty label gets its turn.
 */
import { paragraphsOf, sectionsOf } from '../payload/sections.ts';
import type { ShareItem, SharePayload, ShareSection } from '../payload/types.ts';
import { escapeHtml } from './escape.ts';
import { safeNoteHtml } from './note-html.ts';

function itemMarkup({ text, done, plain }: ShareItem): string {
  // A plain item has a dot in place of the box, so its done state shows only through the class on
  // the row.
  const box = done ? '<span class="box checked">✓</span>' : '<span class="box"></span>';
  const marker = plain ? '<span class=dot>•</span>' : box;
  return `<div class="item${plain && done ? ' done' : ''}">${marker}<span>${escapeHtml(text)}</span></div>`;
}

const bodyMarkup = (body: ShareSection['body']): string =>
  paragraphsOf(body)
    .map(({ text, heading }) => (heading ? `<h3>${escapeHtml(text)}</h3>` : `<p>${escapeHtml(text)}</p>`))
    .join('');

function sectionMarkup({ check, title, items = [], body, indent }: ShareSection): string {
  const inner = [
    check ? `<h3 class="task${check.done ? ' done' : ''}">${escapeHtml(check.text)}</h3>` : '',
    title ? `<h3>${escapeHtml(title)}</h3>` : '',
    ...items.map(itemMarkup),
    body ? bodyMarkup(body) : '',
  ].join('');
  // Only whether there is an indent counts here: 64 gives the same class as 1.
  return inner && `<section class="${indent ? 'indent' : ''}">${inner}</section>`;
}

/** Title, facts and content of a payload, for the printed page and the public one. */
export function contentMarkup(payload: SharePayload): string {
  // If filtering leaves nothing of the note, the sections are used.
  const note = payload.type === 'note' && payload.rawHtml ? safeNoteHtml(payload.rawHtml) : '';
  const sections = sectionsOf(payload).map(sectionMarkup).join('');
  const content = note
    ? `<div class="note-html">${note}</div>`
    : sections || `<p class="empty">${escapeHtml(payload.emptyLabel)}</p>`;
  const meta = payload.meta.map(escapeHtml).join(' · ');
  return `<h1 class="title">${escapeHtml(payload.title)}</h1>${meta && `<div class="meta">${meta}</div>`}${content}`;
}
