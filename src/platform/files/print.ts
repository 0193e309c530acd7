import * as Print from 'expo-print';

/** A4 upright, in points. */
const PAPER = { width: 595, height: 842 };

/** `base64` is the content of the file. */
export type PrintedFile = { base64?: string };

/** Makes a PDF of an HTML page. Its letters don't grow with those of the phone. */
export const printToFile = (html: string): Promise<PrintedFile> =>
  Print.printToFileAsync({ html, ...PAPER, textZoom: 100, base64: true });

/** Opens the system's print dialog for a file made by `printToFile`. */
export const openPrintDialog = (uri: string): Promise<void> => Print.printAsync({ uri });
