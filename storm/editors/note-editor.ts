import type { App } from '../world/run-app.ts';
import { type Editor, ignore, type Origin } from './editor.ts';

/** Opens a note as its screen does. */
export function openNote(app: App, id: string | null, origin: Origin, tellFailure: () => void): Editor {
  const { name: fallbackTitle, ...place } = origin;
  const store = app.noteStore({ id, origin: { fallbackTitle, ...place } }, tellFailure);
  const close = app.showNote(store);
  void store.showStored();

  return {
    ready: store.load().catch(ignore),
    shown: () => ({ _id: store.get().id, ...store.get().content }),
    id: () => store.get().id,
    write({ act, text, choice }) {
      const { content, mayEdit } = store.get();
      if (!mayEdit || act === 'tick' || act === 'reorder') return null;
      store.touched();
      if (act === 'edit') {
        store.edit({ title: text });
        return { before: content.title, after: text, fields: { title: text } };
      }
      // Some texts contain the record's id: when the app replaces local ids, it must leave those in texts.
      const line = `<p>${(choice % 4 === 0 && store.get().id) || ''} ${text}</p>`;
      const richContent = choice % 3 ? content.richContent + line : line;
      store.edit({ richContent });
      return { before: content.richContent, after: richContent, fields: { richContent } };
    },
    finish: () => void store.saveNow().catch(tellFailure),
    close,
    isSaved: () => !store.hasWork(),
    hasOpenField: () => false,
  };
}
