import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { watchComingBack } from '@/data/connection/coming-back';
import { fetchImageAsDataUrl } from '@/data/files/image-data';
import { ensureFreshToken } from '@/data/session';
import type { ImagePreviewMap } from '../page/messages';
import { imageSources } from '../rules/images';
import { fileIdOf, previewOf } from './images';

async function fetchPreview(source: string, token: string | null): Promise<ImagePreviewMap> {
  const data = await fetchImageAsDataUrl(source, token);
  return { [source]: data, [fileIdOf(source)]: data };
}

/**
 * Fetches a note's pictures from the server, which the editor's page isn't allowed to do. The device keeps each: at
 * the next opening it is there at once. `known` previews are preferred.
 */
export function useServerImages(html: string, known: ImagePreviewMap): ImagePreviewMap {
  const [fetched, setFetched] = useState<ImagePreviewMap>({});
  const requested = useRef(new Set<string>());

  const fetchMissing = useEffectEvent(() => {
    const missing = imageSources(html).filter(
      (source) =>
        source.includes('/api/files/') && !previewOf(known, source) && !requested.current.has(source),
    );
    if (missing.length === 0) return;
    for (const source of missing) requested.current.add(source);
    const fetchOne = (source: string, token: string | null) =>
      fetchPreview(source, token).then(
        // Each by itself: a lost connection holds up those that the device lacks, but not the others.
        (preview) => setFetched((before) => ({ ...before, ...preview })),
        (error) => {
          // The next change of the note tries this picture again, and so does a connection that is back.
          requested.current.delete(source);
          console.warn('Not görseli yüklenemedi:', source, (error as Error).message);
        },
      );
    void ensureFreshToken().then((token) => missing.map((source) => fetchOne(source, token)));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: either may bring a picture that is missing.
  useEffect(() => fetchMissing(), [html, known]);
  useEffect(
    () =>
      watchComingBack(
        () => fetchMissing(),
        () => true,
      ),
    [],
  );

  return { ...fetched, ...known };
}
