import { canShareFiles, shareFile } from '@/platform/system-share';
import type { SharePayload } from '../payload';
import type { ExportActions } from './useExportActions';
import type { ExportContent } from './useExportContent';

export type PanelProps = { payload: SharePayload; content: ExportContent; actions: ExportActions };

export async function shareMadeFile(uri: string, kind: Parameters<typeof shareFile>[1]): Promise<void> {
  if (!(await canShareFiles())) throw new Error('Sharing is not available');
  await shareFile(uri, kind);
}
