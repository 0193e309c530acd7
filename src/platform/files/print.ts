import * as Print from 'expo-print';

/** A4 upright, in points. */
const PAPER = { width: 595, height: 842 };

export type PrintedFile = {
  /** The content of the file. */
  base64?: string;
  numberOfPages?: number;
};

/** Makes a PDF of an HTML page. */
export const printToFile = (html: string): Promise<PrintedFile> =>
  Print.printToFileAsync({ html, ...PAPER, base64: true });

/** Opens the system's print dialog for a file made by `printToFile`. */
export const openPrintDialog = (uri: string): Promise<void> => Print.printAsync({ uri });
