import type { App } from '../world/run-app.ts';
import { type Editor, ignore, type Origin, type Wish, type Writing } from './editor.ts';

const NO_TEXT: Writing = { before: '', after: '', fields: {} };

/** Opens a checklist as its screen does. */
export function openList(app: App, id: string | null, origin: Origin, tellFailure: () => void): Editor {
  let failures = 0;
  const alert = () => {
    failures += 1;
    tellFailure();
  };
  const feedback = { alert, toast: ignore, t: (key: string) => key };
  const store = app.checklistStore({ id, name: origin.name, origin }, feedback);
  const leave = app.showList(store, app.ON_SCREEN);
  const ready = store.showStored();
  if (id) store.load().catch(ignore);
  /** The field in which an item is being reworded: the item as it was before, and what was typed. */
  let field: { item: ReturnType<typeof store.get>['items'][number]; text: string } | null = null;

  /** How many new names are still being saved. */
  let renames = 0;

  function finish() {
    if (field) void store.reword(field.item, field.text);
    field = null;
  }
  const stopLeaving = app.watchAppState((state) => {
    if (state === 'background') finish();
  });

  function writeItem({ text, choice }: Wish): Writing {
    const { items } = store.get();
    const item = choice % 3 ? items[choice % Math.max(1, items.length)] : undefined;
    const [before, after] = [item?.text ?? '', item && choice % 3 === 2 ? '' : text];
    if (!item) store.add(text);
    else if (!after) store.remove(item.clientId);
    else {
      field = { item, text };
      // Otherwise the field stays open until the person does something else.
      if (choice % 5 > 1) finish();
    }
    return { before, after, fields: {} };
  }

  return {
    ready,
    shown: () => {
      const { record, items } = store.get();
      return { ...record, _id: store.get().id, items };
    },
    id: () => store.get().id,
    write(wish) {
      finish();
      const { record, items } = store.get();
      if (record ? !app.canEditResource(record) : id) return null;
      const item = items[wish.choice % Math.max(1, items.length)];
      switch (wish.act) {
        case 'edit': {
          const fileName = wish.text;
          const before = record?.fileName ?? store.get().name;
          const known = store.get().id ? Infinity : failures;
          const saved = store.rename(fileName).then(() => {
            // The new name of a list that is still being created follows it. An alert tells if that fails.
            if (failures > known) throw new Error('The name was not saved.');
          });
          const end = () => {
            renames -= 1;
          };
          renames += 1;
          saved.then(end, end);
          return { before, after: fileName, fields: { fileName }, saved };
        }
        case 'tick':
          if (!item) return null;
          void store.toggleItem(item.clientId);
          return NO_TEXT;
        case 'reorder':
          store.arrange([...items.slice(1), ...items.slice(0, 1)], true);
          return NO_TEXT;
        default:
          return writeItem(wish);
      }
    },
    close() {
      finish();
      stopLeaving();
      leave();
    },
    isInField: (text) => field?.text === text,
    isSaved: () => !field && renames === 0 && !store.isBusy(),
    tellsAfter: 0,
    savesByItself: false,
  };
}
