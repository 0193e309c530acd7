import type { BulkResourceOperation } from '@/data/api';
import type { Id } from '@/data/records';
import { RESOURCE_CALLS } from '@/data/resource-calls';
import { projectIdsOf, type ResourceItem, resourceKey } from '@/data/resource-item';
import { stillStored } from '@/data/sync/still-stored';
import { useTranslation } from '@/i18n';
import { explainTakenPlace, sendBulk } from '@/shell/card-list';
import type { LoaderType } from '@/ui/feedback';
import { useGuardedAction } from '@/ui/feedback';
import { useRequestPin } from '@/ui/project-lock';
import type { StoredTexts } from './texts';
import type { StoredItems } from './useStoredItems';

type Calls = { [Name in BulkResourceOperation['action']]?: (id: Id) => Promise<unknown> };
type Way = { action: BulkResourceOperation['action']; loader: LoaderType };

/** The two actions of each place: `back` restores an item, `away` removes it. */
const WAYS: Record<StoredItems['place'], { back: Way; away: Way }> = {
  archive: {
    back: { action: 'unarchive', loader: 'unarchive' },
    away: { action: 'trash', loader: 'delete' },
  },
  trash: {
    back: { action: 'restore', loader: 'restore' },
    away: { action: 'deleteForever', loader: 'delete' },
  },
};

export function useStoredActions(
  { place, list, selection, bulk, selected }: StoredItems,
  texts: StoredTexts,
) {
  const { t } = useTranslation();
  const single = useGuardedAction();
  const requestPin = useRequestPin();
  const { back, away } = WAYS[place];

  /**
   * Asks for the PIN before a project behind it is deleted for good. The project's notes and checklists then
   * lie in the trash without a project, where they can be read without the PIN.
   */
  const permitRemoval = (items: readonly ResourceItem[]) => () =>
    requestPin(place === 'trash' ? projectIdsOf(items) : []);
  /**
   * Leaves out archived tasks that another device has restored. Tasks have no trash: the action "trash" would
   * delete them for good.
   */
  const present = async (items: readonly ResourceItem[], way: Way) => {
    if (place !== 'archive' || way !== away) return items;
    const tasks = await stillStored(items.filter(({ resourceType }) => resourceType === 'task'));
    return items.filter((item) => item.resourceType !== 'task' || tasks.includes(item));
  };

  const send = async (way: Way, item: ResourceItem) => {
    const calls: Calls = RESOURCE_CALLS[item.resourceType];
    if ((await present([item], way)).length > 0) await calls[way.action]?.(item._id);
    list.departures.confirm([resourceKey(item)]);
    await list.load();
  };

  const sendSelected = (way: Way, textsFor: StoredTexts['removeAll'], isDestructive: boolean) => {
    const items = selected();
    if (items.length === 0) return;
    const { question, failure } = textsFor(items);
    bulk.run({
      question: { ...question, isDestructive },
      permit: way === away ? permitRemoval(items) : undefined,
      failure,
      loader: way.loader,
      work: async () => {
        await sendBulk(await present(items, way), way.action, list.departures);
        selection.clear();
        await list.load();
      },
    });
  };

  return {
    restoreItem: (item: ResourceItem) =>
      single.run({
        loader: back.loader,
        work: () => send(back, item),
        failure: texts.restoreFailure,
        explain: (error) => explainTakenPlace(error, item.resourceType, t),
      }),
    remove: (item: ResourceItem) => {
      const { question, failure } = texts.remove(item);
      single.run({
        question: { ...question, isDestructive: true },
        permit: permitRemoval([item]),
        loader: away.loader,
        work: () => send(away, item),
        failure,
      });
    },
    restoreSelected: () => sendSelected(back, texts.restoreAll, false),
    removeSelected: () => sendSelected(away, texts.removeAll, true),
  };
}

export type StoredActions = ReturnType<typeof useStoredActions>;
