import type { App } from '../world/run-app.ts';
import type { Time } from '../world/time.ts';
import { type Editor, ignore, type Origin } from './editor.ts';

const PAGE_LOADS_MS = 300;
const MESSAGE_MS = 100;
/** With it, the server refuses a text as too long. */
const LONG = `<p>${'x'.repeat(50_000)}</p>`;
/** The device can't keep such a text at each letter. */
const LONG_IS_KEPT_MS = 400;

/**
 * The page in which a note's text is written. Its messages take a while, in both directions: the last letters
 * arrive when the note or the app was left, and a newer text comes while the person is typing.
 */
function openPage({ device: { run } }: App, time: Time, store: ReturnType<App['noteStore']>) {
  // The page lives beside the app: its messages arrive while the app's own timers stand still.
  const after = (delay: number, work: () => void) => void time.after(delay, () => run.isOver || work());
  const page = { html: '', textNumber: 0, reports: 0 };
  let isLoaded = false;
  /** What the app knows of the page. */
  let known = { html: '', reports: 0 };
  let onTheirWay = 0;

  function show() {
    const { content, textNumber } = store.get();
    const html = content.richContent;
    if (!isLoaded || known.html === html) return;
    const { reports } = known;
    known = { html, reports };
    after(MESSAGE_MS, () => {
      if (reports === page.reports) Object.assign(page, { html, textNumber });
    });
  }
  const stop = store.subscribe(show);
  const loaded = new Promise<void>((resolve) => {
    after(PAGE_LOADS_MS, () => {
      isLoaded = true;
      show();
      after(MESSAGE_MS, resolve);
    });
  });

  return {
    loaded,
    html: () => page.html,
    isReported: () => onTheirWay === 0,
    type(html: string) {
      Object.assign(page, { html, reports: page.reports + 1 });
      const { textNumber, reports } = page;
      onTheirWay += 1;
      after(MESSAGE_MS, () => {
        onTheirWay -= 1;
        known = { html, reports };
        store.editText(html, textNumber);
      });
    },
    close: stop,
  };
}

/** Opens a note as its screen does. */
export function openNote(
  app: App,
  id: string | null,
  origin: Origin,
  tellFailure: () => void,
  time: Time,
): Editor {
  const { name: fallbackTitle, ...place } = origin;
  const store = app.noteStore({ id, origin: { fallbackTitle, ...place } }, tellFailure);
  const load = () => store.load().catch(ignore);
  const stops = [app.showNote(store), app.watchComingBack(load)];
  void store.showStored();
  const page = openPage(app, time, store);
  let wasLong = false;

  return {
    ready: Promise.all([load(), page.loaded]),
    shown: () => ({ _id: store.get().id, ...store.get().content }),
    id: () => store.get().id,
    write({ act, text, choice }) {
      const { content, mayEdit } = store.get();
      if (!mayEdit || act === 'tick' || act === 'reorder') return null;
      // A second window can make a note of its own from it, which the judge would know only once that is saved.
      if (act === 'paste' && !app.device.hasDatabase) return null;
      store.touched();
      // Whoever begins to write has the note read again.
      void load();
      if (act === 'edit') {
        store.edit({ title: text });
        return { before: content.title, after: text, fields: { title: text } };
      }
      if (act === 'draw') {
        const before = content.drawingData;
        // The colour takes any text: here it tells the strokes apart.
        const drawingData = [...before, { color: text, width: 1, points: [] }];
        store.edit({ drawingData });
        return {
          before: JSON.stringify(before),
          after: JSON.stringify(drawingData),
          fields: { drawingData },
        };
      }
      // Some texts contain the record's id: when the app replaces local ids, it must leave those in texts.
      const line = `<p>${(choice % 4 === 0 && store.get().id) || ''} ${text}</p>`;
      const before = page.html();
      const pasted = before.includes(LONG) ? before.replace(LONG, '') : before + LONG;
      const richContent = (act === 'paste' ? pasted : choice % 3 ? before : '') + line;
      wasLong ||= (before + richContent).includes(LONG);
      page.type(richContent);
      return { before, after: richContent, fields: { richContent } };
    },
    close() {
      page.close();
      for (const stop of stops) stop();
    },
    isSaved: () => page.isReported() && !store.hasWork(),
    get tellsAfter() {
      return MESSAGE_MS + 1 + (wasLong || page.html().includes(LONG) ? LONG_IS_KEPT_MS : 0);
    },
    savesByItself: true,
  };
}
