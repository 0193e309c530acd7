/*
 * Defines what the format panels receive, and shares a finished file for those that make one.
 */
import { canShareFiles, shareFile } from '@/platform/files/system-share';
import type { SharePayload } from '../payload';
import type { ShareImageResult } from '../picture';
import type { SharePdfFile } from './pdf';
import type { ExportActions } from './useExportActions';
import type { ExportContent } from './useExportContent';
import type { useHeld } from './useRendering';

export type PanelProps = {
  payload: SharePayload;
  content: ExportContent;
  actions: ExportActions;
  /** The last file of each format, kept while another format is shown. */
  made: {
    image: ReturnType<typeof useHeld<ShareImageResult>>;
    pdf: ReturnType<typeof useHeld<SharePdfFile>>;
  };
};

/**
 * Throws if the device can't share files. Callers run this inside `actions.run`, which turns the
 * error into a toast.
 */
export async function shareMadeFile(uri: string, kind: Parameters<typeof shareFile>[1]): Promise<void> {
  if (!(await canShareFiles())) throw new Error('Sharing is not available');
  await shareFile(uri, kind);
}
