import { useRouter } from 'expo-router';
import { type ReactElement, useState } from 'react';
import type { HostInstance } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { api } from '@/data/api';
import { patiently } from '@/data/connection/patiently';
import type { ChecklistItem, Id, Person } from '@/data/records';
import { useReminder } from '@/features/reminders';
import { useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import {
  afterMenuClose,
  type MenuPosition,
  measureMenuAnchor,
  ResourceHeaderActions,
} from '@/ui/anchored-actions';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import type { TaskDates } from '../item-facts/dates';
import { itemChatRoute } from '../item-facts/routes';
import { withOwnPeople } from '../item-people/rules/selection';
import type { CompletionActor } from '../rules/actors';
import type { ShownItem } from '../rules/item';
import { type MenuKey, type MenuRights, menuEntries } from './entries';
import { type ItemFields, type ItemSheet, ItemSheets } from './ItemSheets';

export type ItemMenuOptions = MenuRights & {
  checklistId: Id | null;
  workspaceId?: Id;
  taskDates?: TaskDates | null;
  onPersonRevised?: (item: ShownItem, person: CompletionActor, answer: unknown) => void;
  /** `saved` is null if the answer contains no item. */
  onItemSaved?: (item: ShownItem, saved: ChecklistItem | null) => void;
  onArchived?: (item: ShownItem) => void;
  /** The caller must ask for confirmation, and delete the item. */
  onDelete?: (item: ShownItem) => void;
};

const sheetKey = (sheet: ItemSheet) =>
  [sheet.kind, sheet.item._id, sheet.kind === 'revision' && sheet.person.userId].join(' ');

/** The server leaves out fields without a value. Without these defaults, the old values would stay. */
const NOTHING_SET = { startDate: null, dueDate: null, priority: null, assignees: [] };

function itemIn(answer: unknown): ChecklistItem | null {
  const { item } = (answer ?? {}) as { item?: ChecklistItem };
  return item ? { ...NOTHING_SET, ...item } : null;
}

/** One menu for all items of a checklist, with the sheets behind its entries. Draw `element` once. */
export function useChecklistItemMenu(options: ItemMenuOptions) {
  const { checklistId, workspaceId, personalMode = false, review, taskDates, canComplete } = options;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  const insets = useSafeAreaInsets();
  const alert = useAppAlert();
  const toast = useAppToast();
  const { openReminder } = useReminder();
  const [menu, setMenu] = useState<(MenuPosition & { item: ShownItem }) | null>(null);
  const [sheet, setSheet] = useState<ItemSheet | null>(null);
  const actionsFor = (item: ShownItem) => menuEntries(item, options, colors, t);
  const closeMenu = () => setMenu(null);
  /** Closes only the sheet that has ended: another one may have been opened in the meantime. */
  const closeSheet = (ended: ItemSheet) => setSheet((open) => (open === ended ? null : open));

  /** Shows an error to the user, and still rejects. */
  async function tell<T>(work: Promise<T>): Promise<T> {
    try {
      const answer = await work;
      hapticFeedback.success();
      return answer;
    } catch (error) {
      hapticFeedback.warning();
      alert(t('checklistItem.errors.saveFailed'), error);
      throw error;
    }
  }

  /** The item as it is now: others may have changed it since a sheet was opened. */
  const read = (item: ShownItem) =>
    api.getChecklistItem(String(checklistId), String(item._id), { optional: true }).then(itemIn);

  async function send(item: ShownItem, { assignees: chosen, ...fields }: ItemFields) {
    const present = chosen && (await patiently(() => read(item)));
    const people = chosen && {
      assignees: withOwnPeople(item.assignees ?? [], chosen, present?.assignees ?? []),
    };
    return api.updateChecklistItem(String(checklistId), String(item._id), { ...fields, ...people });
  }

  async function patch(item: ShownItem, fields: ItemFields, done?: string) {
    const answer = await tell(send(item, fields));
    if (done) toast(done);
    options.onItemSaved?.(item, itemIn(answer));
    return answer;
  }

  function openMenu(item: ShownItem, anchor: HostInstance | null) {
    const { length } = actionsFor(item);
    if (length === 0) return;
    hapticFeedback.light();
    measureMenuAnchor(anchor, length, insets, (place) =>
      setMenu({ item, ...(place ?? { top: insets.top + 80, right: 14 }) }),
    );
  }

  function run(key: MenuKey, item: ShownItem) {
    const itemId = String(item._id);
    if (key === 'reminder') {
      openReminder({
        workspaceId,
        source: { type: 'checklistItem', id: String(checklistId), itemId, title: item.text },
      });
    } else if (key === 'comments') {
      router.push(itemChatRoute(String(checklistId), item));
    } else if (key === 'archive') {
      patch(item, { archived: true }, t('checklistItem.toast.archived')).then(
        () => options.onArchived?.(item),
        () => undefined,
      );
    } else if (key === 'delete') {
      options.onDelete?.(item);
    } else {
      setSheet({ kind: key, item });
    }
  }

  async function revise(sheet: ItemSheet & { kind: 'revision' }, note: string) {
    const { item, person, openedAt } = sheet;
    const userId = String(person.userId);
    const answer = await tell(
      api.requestPersonalRevision(String(checklistId), String(item._id), userId, note, openedAt),
    );
    toast(t('taskReview.toast.changesRequested'));
    options.onPersonRevised?.(item, person, answer);
    closeSheet(sheet);
  }

  const element: ReactElement = (
    <>
      <ResourceHeaderActions
        visible={menu !== null}
        top={menu?.top ?? 0}
        right={menu?.right}
        showClose={false}
        actionWidth={190}
        menuLabel={menu?.item.text || t('checklistItem.menu')}
        onClose={closeMenu}
        actions={(menu ? actionsFor(menu.item) : []).map(({ key, label, ...look }) => ({
          ...look,
          key,
          title: label,
          onPress: () => {
            hapticFeedback.light();
            closeMenu();
            if (menu) afterMenuClose(() => run(key, menu.item));
          },
        }))}
      />
      {sheet && (
        <ItemSheets
          key={sheetKey(sheet)}
          sheet={sheet}
          workspaceId={workspaceId}
          taskDates={taskDates}
          review={review}
          canComplete={canComplete}
          save={(fields, done) => patch(sheet.item, fields, done)}
          onReview={(review) =>
            api.reviewChecklistItem(String(checklistId), String(sheet.item._id), review).then(itemIn)
          }
          readItem={() => read(sheet.item)}
          onReviewed={(saved) => options.onItemSaved?.(sheet.item, saved)}
          onRevise={(note) => (sheet.kind === 'revision' ? revise(sheet, note) : Promise.resolve())}
          onClose={() => closeSheet(sheet)}
        />
      )}
    </>
  );

  return {
    openMenu,
    closeMenu,
    element,
    menuItemId: menu ? String(menu.item._id) : null,
    openReview: (item: ShownItem) => setSheet({ kind: 'review', item }),
    /** Null if the completion of a single person can't be sent back. */
    requestPersonRevision:
      personalMode && review?.canReview
        ? (item: ShownItem, person: CompletionActor) =>
            setSheet({ kind: 'revision', item, person: person as Person, openedAt: now() })
        : null,
  };
}
