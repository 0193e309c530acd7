import { useState } from 'react';
import type { Id, ResourceType } from '@/data/records';
import { useTranslation } from '@/i18n';
import { SheetTabs } from '@/ui/sheet/SheetTabs';
import { LoadFailure } from '../../look/LoadFailure';
import type { ShareImageResult } from '../picture';
import { ExportLoading } from './ExportLoading';
import { type ExportFormat, firstFormat, formatsFor } from './formats';
import { ImagePanel } from './ImagePanel';
import { LinkPanel } from './LinkPanel';
import { PartsPanel } from './PartsPanel';
import { PdfPanel } from './PdfPanel';
import type { SharePdfFile } from './pdf';
import { TextPanel } from './TextPanel';
import { useExportActions } from './useExportActions';
import { useExportContent } from './useExportContent';
import { useHeld } from './useRendering';

type Props = {
  resourceType: ResourceType;
  resourceId: Id;
  canCreateLink?: boolean;
  /** How many rows of a long list are drawn. */
  drawn: number;
};

const PANELS = { image: ImagePanel, pdf: PdfPanel, text: TextPanel };

/** Exports a resource as a picture, a PDF, a text, or a link that anyone can open. */
export function ExportTab({ resourceType, resourceId, canCreateLink = false, drawn }: Props) {
  const { t } = useTranslation();
  const content = useExportContent(resourceType, resourceId, canCreateLink);
  const actions = useExportActions();
  const made = { image: useHeld<ShareImageResult>(), pdf: useHeld<SharePdfFile>() };
  const [format, setFormat] = useState<ExportFormat>(firstFormat(resourceType));
  const { payload, source } = content;
  if (!source.data && source.error !== undefined && !source.isLoading)
    return <LoadFailure error={source.error} onRetry={content.retry} />;
  if (!payload || !content.isReady) return <ExportLoading />;

  const formats = formatsFor(canCreateLink).map((key) => [key, t(`exportShare.formats.${key}`)] as const);
  const Panel = format === 'link' ? null : PANELS[format];
  return (
    <>
      <SheetTabs tabs={formats} shown={format} onChoose={setFormat} />
      {Panel && <Panel payload={payload} content={content} actions={actions} made={made} />}
      {Panel && <PartsPanel payload={payload} content={content} drawn={drawn} />}
      {!Panel && (
        <LinkPanel
          resourceType={resourceType}
          resourceId={resourceId}
          link={content.link}
          actions={actions}
        />
      )}
    </>
  );
}
