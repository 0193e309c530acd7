import { toString as qrCode } from 'qrcode';
import type { SharePayload } from '../payload/types';
import { contentMarkup } from './markup';
import { CONTENT_POLICY, CONTENT_STYLE } from './style';

// The @page margin prints the footer: a `footer` element within the margin is cut off and adds a page.
const PAPER_STYLE = `
@page { size: A4; margin: 19mm 18mm 18mm; @bottom-center { content: "TenvoLis"; vertical-align: top; padding-top: 12mm; color: #9AA8AA; font: 8pt Arial, sans-serif; } }
.brand { display: flex; align-items: center; color: #243F46; font-weight: 700; font-size: 18pt; }
.brand-logo { width: 15mm; height: 15mm; border-radius: 4mm; object-fit: contain; margin-right: 4mm; }
.head { display: flex; justify-content: space-between; align-items: flex-start; margin-bottom: 10mm; }
.qr { width: 20mm; height: 20mm; } .qr svg { display: block; width: 100%; height: 100%; }
footer { display: none; }`;

const qrOf = (url: string): Promise<string> =>
  qrCode(url, { type: 'svg', margin: 0, color: { dark: '#243F46', light: '#FFFFFF' } });

/** The HTML document that is printed on A4, with its styles, logo and QR code inside. */
export async function buildSharePdfHtml(
  payload: SharePayload,
  { logoDataUri }: { logoDataUri?: string } = {},
): Promise<string> {
  const qr = payload.url ? await qrOf(payload.url) : '';
  const logo = logoDataUri ? `<img class="brand-logo" src="${logoDataUri}">` : '';
  return `<!doctype html>
<html><head><meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${CONTENT_POLICY}">
<style>${CONTENT_STYLE}${PAPER_STYLE}</style></head>
<body><div class="head"><div class="brand">${logo}TenvoLis</div><div class="qr">${qr}</div></div>
${contentMarkup(payload)}
<footer>TenvoLis</footer></body></html>`;
}
