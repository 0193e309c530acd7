/**
 * How the content looks, on paper and as a public page. In tables with up to five columns, words stay whole. With more
 * columns they break, and on paper links always do: otherwise the last columns would be cut off there. A column with
 * links keeps the width of a word, so that only addresses break in it.
 */
export const CONTENT_STYLE = `
* { box-sizing: border-box; -webkit-print-color-adjust: exact; print-color-adjust: exact; }
body { font: 11pt/1.48 -apple-system, BlinkMacSystemFont, "Segoe UI", Arial, sans-serif; color: #33494F; margin: 0; overflow-wrap: anywhere; }
h1, h2, h3, h4, h5, h6, p, li, th, td, blockquote, pre, .item span { unicode-bidi: plaintext; }
.title { font-size: 19pt; line-height: 1.2; color: #243F46; margin: 0 0 3mm; break-after: avoid; }
.meta { font-size: 9pt; color: #748487; border-bottom: 1px solid #E3EBEB; padding-bottom: 5mm; margin-bottom: 5mm; }
section { margin-bottom: 4mm; }
section.indent { margin-left: 9mm; }
h3 { font-size: 11.5pt; margin: 4mm 0 2mm; break-after: avoid; color: #243F46; }
.task { font-weight: 700; }
.item { display: flex; gap: 3mm; align-items: flex-start; margin: 1.7mm 0; break-inside: avoid; }
.box { display: inline-flex; flex: 0 0 4.5mm; width: 4.5mm; height: 4.5mm; border: 1px solid #B8C8CB; border-radius: 1.2mm; align-items: center; justify-content: center; font-size: 8pt; line-height: 1; color: white; margin-top: .5mm; }
.checked { background: #2F7380; border-color: #2F7380; }
.dot { flex: 0 0 4.5mm; width: 4.5mm; text-align: center; }
.done { color: #9AA8AA; }
p { margin: 2mm 0; }
p.empty { font-style: italic; color: #748487; }
.note-html p:empty { min-height: 1.48em; }
.note-html img { max-width: 100%; height: auto; }
.note-html img[src^="/api/files/"] { display: none; }
.note-html table { border-collapse: collapse; } .note-html th, .note-html td { border: 1px solid #B8C8CB; padding: 1mm 2mm; text-align: left; }
.note-html tr:not(:has(> :nth-child(6))) > * { overflow-wrap: break-word; max-width: 24em; }
@media print {
  .note-html a[href^="http"] { overflow-wrap: anywhere; }
  .note-html tr:not(:has(> :nth-child(6))) > :has(a[href^="http"]) { min-width: 8em; }
}
.note-html blockquote { margin: 2mm 0; padding-left: 4mm; border-left: 1mm solid #E3EBEB; }
.note-html pre { white-space: pre-wrap; background: #F3F7F7; padding: 3mm; border-radius: 1.2mm; }
.note-html li[data-checked] { list-style: none; position: relative; }
.note-html li[data-checked]::before { content: ""; position: absolute; left: -7mm; top: .5mm; width: 4.5mm; height: 4.5mm; border: 1px solid #B8C8CB; border-radius: 1.2mm; font-size: 8pt; line-height: 4.2mm; text-align: center; color: white; }
.note-html li[data-checked="true"]::before { content: "✓"; background: #2F7380; border-color: #2F7380; }`;

/** Keeps the printed and the public page from running scripts, in case one gets past `safeNoteHtml`. */
export const CONTENT_POLICY =
  "default-src 'none'; img-src data: http: https:; style-src 'unsafe-inline'; base-uri 'none'; form-action 'none'";
