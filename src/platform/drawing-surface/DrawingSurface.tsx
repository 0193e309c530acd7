import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WebPage, type WebPageRef } from '../web-page/WebPage';
import type { Measured, Paragraph, Picture } from './picture';
import { SURFACE_SCRIPT } from './script';

/** Measures texts and draws pictures, in "Inter" or, if its files can't be read, in the device's own font. */
export type Surface = {
  measure: (paragraphs: readonly Paragraph[]) => Promise<Measured[]>;
  /** Returns a PNG in base64. The logo is a data URL. */
  draw: (picture: Picture, logo?: string) => Promise<string>;
};

export type SurfaceFonts = Record<400 | 500 | 700, string | undefined>;

type Answer = { id?: number; answer?: unknown; error?: string; isReady?: boolean } | null;
type Waiting = Map<number, { resolve: (answer: never) => void; reject: (error: Error) => void }>;

function createSurface(send: (message: object) => void, waiting: Waiting): Surface {
  let last = 0;
  const ask = <T,>(job: string, work: object): Promise<T> =>
    new Promise<T>((resolve, reject) => {
      last += 1;
      waiting.set(last, { resolve, reject });
      send({ id: last, job, ...work });
    });
  return {
    measure: (paragraphs) => ask('measure', { paragraphs }),
    draw: (picture, logo) => ask('draw', { picture, logo }),
  };
}

const fontFaces = (fonts: SurfaceFonts): string =>
  Object.entries(fonts)
    .filter(([, data]) => data)
    .map(
      ([weight, data]) =>
        `@font-face { font-family: Inter; font-weight: ${weight}; src: url(data:font/ttf;base64,${data}); }`,
    )
    .join('\n');

type Props = {
  /** In base64. */
  fonts: SurfaceFonts;
  /** Called once the surface can draw, and again if the phone had to restart its page. */
  onReady: (surface: Surface) => void;
};

/** An unseen page that draws pictures. */
export function DrawingSurface({ fonts, onReady }: Props) {
  const page = useRef<WebPageRef>(null);
  const [waiting] = useState<Waiting>(() => new Map());

  const giveUp = (reason: string) => {
    for (const { reject } of waiting.values()) reject(new Error(reason));
    waiting.clear();
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: only on unmount.
  useEffect(() => () => giveUp('The drawing surface was closed'), []);

  const take = (message: unknown) => {
    const { id, answer, error, isReady } = (message as Answer) ?? {};
    if (isReady) {
      giveUp('The drawing surface started anew');
      onReady(createSurface((request) => page.current?.send(request), waiting));
      return;
    }
    const asked = waiting.get(id ?? 0);
    waiting.delete(id ?? 0);
    if (error) asked?.reject(new Error(error));
    else asked?.resolve(answer as never);
  };

  return (
    <View aria-hidden style={styles.unseen}>
      <WebPage ref={page} source={{ script: SURFACE_SCRIPT, style: fontFaces(fonts) }} onMessage={take} />
    </View>
  );
}

const styles = StyleSheet.create({
  unseen: {
    position: 'absolute',
    width: 1,
    height: 1,
    opacity: 0,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
});
