import { useEffectEvent, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { pageDocument } from './document.ts';
import type { WebPageProps } from './WebPage.tsx';

export type { WebPageProps, WebPageRef } from './WebPage.tsx';

/** A page of ours within the app, in a frame that can't reach the app's own storage, where the sign-in lies. */
export function WebPage({ ref, source, label, onMessage }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [html] = useState(() => pageDocument(source));

  useImperativeHandle(ref, () => ({
    send: (message) => frame.current?.contentWindow?.postMessage(JSON.stringify(message), '*'),
    focus: () => frame.current?.focus(),
  }));

  const take = useEffectEvent((event: MessageEvent) => {
    if (event.source === frame.current?.contentWindow) onMessage(JSON.parse(event.data));
  });
  useLayoutEffect(() => {
    const listener = (event: MessageEvent) => take(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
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
