import type { PrintedFile } from './print.ts';

/** Returns the HTML page as it is: a browser makes a PDF only in its own print dialog. */
export async function printToFile(html: string): Promise<PrintedFile> {
  let binary = '';
  for (const byte of new TextEncoder().encode(html)) binary += String.fromCharCode(byte);
  return { base64: btoa(binary) };
}

/** Prints the page from a frame of its own, in which no script runs. */
export async function openPrintDialog(uri: string): Promise<void> {
  const html = await (await fetch(uri)).text();
  const frame = document.createElement('iframe');
  frame.setAttribute('sandbox', 'allow-same-origin allow-modals');
  frame.style.cssText = 'position: fixed; width: 0; height: 0; border: 0';
  frame.srcdoc = html;
  await new Promise((resolve) => {
    frame.onload = resolve;
    document.body.append(frame);
  });
  const page = frame.contentWindow;
  page?.addEventListener('afterprint', () => frame.remove());
  page?.print();
}
