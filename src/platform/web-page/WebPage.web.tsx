import { useEffectEvent, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { after } from '../clock.ts';
import { random, randomUuid } from '../random-id.ts';
import { type PageSource, pageDocument } from './document.ts';
import type { WebPageProps } from './WebPage.tsx';

export type { WebPageProps, WebPageRef } from './WebPage.tsx';

/** A slow browser delivers a page's last messages after the page is gone: they are accepted for this long. */
const LATE_MESSAGES_MS = 3000;

function createPage(source: PageSource) {
  const name = randomUuid() ?? String(random());
  return { name, html: pageDocument(source, name) };
}

/** Shows a page of our own, in a frame that can't reach the app's storage, where the sign-in is stored. */
export function WebPage({ ref, source, label, onMessage }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [{ name, html }] = useState(() => createPage(source));
  const stopEarlier = useRef(() => {});

  useImperativeHandle(ref, () => ({
    send: (message) => frame.current?.contentWindow?.postMessage(JSON.stringify(message), '*'),
    focus: () => frame.current?.focus(),
  }));

  const take = useEffectEvent(({ data }: MessageEvent) => {
    if (typeof data === 'string' && data.startsWith(name)) onMessage(JSON.parse(data.slice(name.length)));
  });
  useLayoutEffect(() => {
    stopEarlier.current();
    const listener = (event: MessageEvent) => take(event);
    const stop = () => window.removeEventListener('message', listener);
    window.addEventListener('message', listener);
    stopEarlier.current = stop;
    return () => void after(LATE_MESSAGES_MS, stop);
  }, []);

  return (
    <iframe
      ref={frame}
      title={label}
      sandbox="allow-scripts"
      srcDoc={html}
      style={{ flex: 1, width: '100%', height: '100%', border: 0 }}
    />
  );
}
