import { now } from '@/platform/clock';
import { fileSize, writeCacheFile } from '@/platform/files/cache-files';
import { printToFile } from '@/platform/files/print';
import { buildSharePdfHtml } from '../page/pdf-page';
import type { SharePayload } from '../payload';
import { pdfLogoDataUri } from './assets';

export type SharePdfFile = { uri: string; size: number; numberOfPages?: number };

/** Stores the PDF in a file of the app's own: the print service may delete its file at any time. */
export async function writeShareablePdf(base64: string | undefined): Promise<{ uri: string; size: number }> {
  if (!base64) throw new Error('PDF verisi oluşturulamadı');
  const uri = await writeCacheFile(`tenvolis-${now()}.pdf`, base64);
  const size = await fileSize(uri);
  if (!size) throw new Error('PDF paylaşım dosyası hazırlanamadı');
  return { uri, size };
}

/** Counted in the file: a phone's own count is that of the page on the screen. */
const pagesIn = (base64: string): number | undefined => atob(base64).match(/\/Type \/Page\b/g)?.length;

export async function makePdf(payload: SharePayload): Promise<SharePdfFile> {
  const html = await buildSharePdfHtml(payload, { logoDataUri: await pdfLogoDataUri() });
  const { base64 = '' } = await printToFile(html);
  return { ...(await writeShareablePdf(base64)), numberOfPages: pagesIn(base64) };
}
