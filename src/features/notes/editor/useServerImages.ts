import { useEffect, useRef, useState } from 'react';
import { fetchImageAsDataUrl } from '@/data/files/image-data';
import { getToken } from '@/data/session';
import type { ImagePreviewMap } from '../page/messages';
import { imageSources } from '../rules/images';
import { fileIdOf, previewOf } from './images';

async function fetchPreview(source: string, token: string | null): Promise<ImagePreviewMap> {
  const data = await fetchImageAsDataUrl(source, token);
  return { [source]: data, [fileIdOf(source)]: data };
}

/**
 * Fetches a note's pictures from the server, which the editor's page isn't allowed to do. Waits until the
 * `known` previews have been read, and prefers them.
 */
export function useServerImages(html: string, known: ImagePreviewMap | null): ImagePreviewMap {
  const [fetched, setFetched] = useState<ImagePreviewMap>({});
  const requested = useRef(new Set<string>());

  useEffect(() => {
    if (!known) return;
    const missing = imageSources(html).filter(
      (source) =>
        source.includes('/api/files/') && !previewOf(known, source) && !requested.current.has(source),
    );
    if (missing.length === 0) return;
    const fetchOne = (source: string, token: string | null): Promise<ImagePreviewMap> =>
      fetchPreview(source, token).catch((error) => {
        // The next change of the note tries this picture again.
        requested.current.delete(source);
        console.warn('Not görseli yüklenemedi:', source, (error as Error).message);
        return {};
      });
    for (const source of missing) requested.current.add(source);
    void getToken()
      .catch(() => null)
      .then((token) => Promise.all(missing.map((source) => fetchOne(source, token))))
      .then((results) => setFetched((before) => Object.assign({}, before, ...results)));
  }, [html, known]);

  return { ...fetched, ...known };
}
