/*
 * Draws the export as a PNG and offers it for copying and sharing. The fonts and the logo are read
 * first; only then is `DrawingSurface` mounted, and the surface it hands back through `onReady` is
 * what lets `useRendering` start. The finished file goes into `made.image`, which the parent owns,
 * so it can be shown at once when the user comes back to this format.
 */
import { useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n';
import { copyPng } from '@/platform/clipboard';
import { DrawingSurface, type Surface } from '@/platform/drawing-surface';
import { useLoad } from '@/ui/hooks/useLoad';
import { renderShareImage } from '../picture';
import { ActionRow } from './ActionRow';
import { pdfLogoDataUri, readFonts } from './assets';
import { Preview } from './Preview';
import { type PanelProps, shareMadeFile } from './panel';
import { useRendering } from './useRendering';

/** Milliseconds before the picture is drawn, so that several quick taps draw only one. */
const SETTLING_TIME = 120;

/**
 * Both are awaited before the surface is mounted, so the first picture already has its logo. A
 * rejected read of a font or of the logo becomes undefined in its reader and doesn't fail the
 * load.
 */
const readAssets = async () => ({ fonts: await readFonts(), logo: await pdfLogoDataUri() });

export function ImagePanel({ payload, content: { text }, actions, made }: PanelProps) {
  const { t } = useTranslation();
  const assets = useLoad(readAssets);
  const [surface, setSurface] = useState<Surface | null>(null);
  // The payload is built anew on each render of `useExportContent`, so it is compared as JSON.
  // Compared by identity, it would restart the drawing on every render.
  const image = useRendering({
    when: surface !== null,
    text,
    inputs: [surface, JSON.stringify(payload)],
    store: made.image,
    delay: SETTLING_TIME,
    make: () => renderShareImage(payload, { fontMgr: surface, logo: assets.data?.logo }),
  });
  // This may be the file of an earlier text, shown under the progress layer until the new one is
  // kept. `isCurrent` tells the two apart.
  const { file } = image;
  const hasFailed = image.hasFailed || assets.error !== undefined;
  // Until the surface exists `useRendering` is idle and reports nothing, so this keeps the
  // progress text up. A failed load of the assets ends the wait.
  const isWaiting = surface === null && !hasFailed;

  return (
    <>
      {assets.data && <DrawingSurface fonts={assets.data.fonts} onReady={setSurface} />}
      <Preview
        making={image.isMaking || isWaiting ? t('exportShare.imageGenerating') : undefined}
        hasFailed={hasFailed}
      >
        {file && (
          <Image
            source={{ uri: file.uri }}
            resizeMode="contain"
            accessibilityLabel={payload.title}
            style={styles.image}
          />
        )}
      </Preview>
      <ActionRow
        first="copy"
        isReady={image.isCurrent}
        busy={actions.busy}
        onFirst={() => actions.run('copy', () => copyPng(file?.base64 ?? ''), 'exportShare.imageCopied')}
        onShare={() =>
          actions.run('share', () =>
            shareMadeFile(file?.uri ?? '', {
              mimeType: 'image/png',
              UTI: 'public.png',
              dialogTitle: t('exportShare.share'),
            }),
          )
        }
      />
    </>
  );
}

const styles = StyleSheet.create({ image: { width: '100%', height: '100%' } });
