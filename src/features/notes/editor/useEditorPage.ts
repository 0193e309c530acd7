import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { watchComingBack } from '@/data/connection/coming-back';
import type { PageSource } from '@/platform/web-page/document';
import type { WebPageRef } from '@/platform/web-page/WebPage';
import type { EditorMessage, ImagePreviewMap, PageCommand, PageState } from '../page/messages';

const loadScript = () => import('../page/script');

/** The page's code is large, so it is loaded when a note is opened. */
function usePageSource(): PageSource | null {
  const [source, setSource] = useState<PageSource | null>(null);
  useEffect(() => {
    const load = () =>
      void loadScript().then(
        ({ pageScript }) => setSource((loaded) => loaded ?? { script: pageScript }),
        // A browser may have to fetch the code first. Without a connection that is tried again later.
        () => undefined,
      );
    load();
    return watchComingBack(load);
  }, []);
  return source;
}

type Options = {
  /** The text that the page should show. If it came from the page itself, it isn't sent back there. */
  body: string;
  textNumber: number;
  state: PageState;
  onChange: (html: string, textNumber: number) => void;
  onMessage: (message: EditorMessage) => void;
};

/** Keeps the text in the page and the parent's copy the same, whichever of them has changed. */
export function useEditorPage({ body, textNumber, state, onChange, onMessage }: Options) {
  const source = usePageSource();
  const page = useRef<WebPageRef>(null);
  const [isReady, setReady] = useState(false);
  /** The text that the page shows, and how many changes the page has reported. */
  const shown = useRef({ html: '', reports: 0 });
  /** New pictures that the page may not have got: a phone can close it while somebody chooses them. */
  const inserted = useRef<string[]>([]);
  /** The pictures that the page has. They are large, so it gets each only once. */
  const sent = useRef<ImagePreviewMap>({});

  const send = (command: PageCommand) => page.current?.send(command);

  function insertImage(src: string) {
    inserted.current.push(src);
    send({ type: 'insertImage', src });
  }

  const setContent = useEffectEvent((html: string) => {
    if (shown.current.html === html) return;
    shown.current.html = html;
    send({ type: 'content', html, textNumber, reports: shown.current.reports });
  });

  const { theme, mode, strokes, previews, pictures, changedBlocks, editable, label } = state;
  const show = useEffectEvent((part: Partial<PageState>) => {
    if (isReady) send({ type: 'show', state: part });
  });
  useEffect(() => show({ theme }), [theme]);
  useEffect(() => show({ mode }), [mode]);
  useEffect(() => show({ editable }), [editable]);
  useEffect(() => show({ label }), [label]);
  useEffect(() => show({ strokes }), [strokes]);
  const showPreviews = useEffectEvent((all: ImagePreviewMap) => {
    if (!isReady) return;
    const missing = Object.entries(all).filter(([source, data]) => sent.current[source] !== data);
    show({ previews: Object.fromEntries(missing) });
    sent.current = all;
  });
  useEffect(() => showPreviews(previews), [previews]);
  useEffect(() => show({ pictures }), [pictures]);
  useEffect(() => show({ changedBlocks }), [changedBlocks]);
  useEffect(() => {
    if (isReady) setContent(body);
  }, [isReady, body]);

  function receive(value: unknown) {
    const message = value as EditorMessage | null;
    if (typeof message?.type !== 'string') return;
    if (message.type === 'ready') {
      // Also sent when the phone had closed the page and loads it again.
      shown.current = { html: '', reports: 0 };
      sent.current = previews;
      send({ type: 'show', state });
      setContent(body);
      // A picture that is a photo by now is in the text.
      for (const src of inserted.current) if (pictures[src] === '') send({ type: 'insertImage', src });
      setReady(true);
    } else if (message.type === 'note-change') {
      shown.current = message.payload;
      inserted.current = [];
      onChange(message.payload.html, message.payload.textNumber);
    } else onMessage(message);
  }

  return { source, page, send, insertImage, receive, shownHtml: () => shown.current.html };
}
