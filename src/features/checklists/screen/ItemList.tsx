import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type GestureResponderEvent, Keyboard, RefreshControl, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { useAppAlert } from '@/ui/feedback';
import { RowList, type RowListHandle } from '@/ui/row-list';
import { useAppTheme } from '@/ui/theme';
import { ChecklistAddItemRow } from '../item-row/ChecklistAddItemRow';
import { ArchivedItems } from '../list/ArchivedItems';
import { itemSwipes } from '../list/item-swipes';
import { useList, useListContext } from '../list/ListContext';
import { ListItem } from '../list/ListItem';
import { useMovingRows } from '../list/useMovingRows';
import type { ShownItem } from '../rules/item';
import { useAddRow } from './useAddRow';

const PULL = 64;
const SCROLL_DELAY_MS = 80;
const MOVE_MS = 360;
/** Beyond the end of any list. */
const END = 1_000_000;
/** How far the list scrolls to show the archived items: the first few of them. */
const REVEALED = 160;

const keyOf = ({ clientId }: ShownItem) => clientId;
const renderRow = (item: ShownItem) => <ListItem item={item} />;

/**
 * The items, the row for new ones, and the archived items. Once the items fill the screen, that row is pinned below
 * them. The list's menu and its sheets cover it.
 */
export function ItemList({ keyboardHeight, isCovered }: { keyboardHeight: number; isCovered: boolean }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const context = useListContext();
  const { store, rights, isReadOnly } = context;
  const items = useList((list) => list.items);
  const list = useRef<RowListHandle>(null);
  const { refreshing, refresh } = useRefresh();
  const add = useAddRow(context);
  useMovingRows(store, MOVE_MS);
  const [isDragging, setDragging] = useState(false);
  const pullFrom = useRef<number | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: these values move the end of the list
  useEffect(() => {
    if (!add.hasFocus) return;
    return after(SCROLL_DELAY_MS, () => {
      if (!add.docked) return list.current?.scrollToOffset(END);
      // New items come before the done ones. `scrollToKey` also finds a row that isn't rendered yet.
      const last = items.findLast(({ done }) => !done);
      if (last) list.current?.scrollToKey(last.clientId, 1);
    });
  }, [add.hasFocus, keyboardHeight, items.length]);

  // Sharing, archiving and deleting take the list as the server has it: what is still being typed belongs to it.
  const finishTyping = useEffectEvent(() => {
    context.actions.finishEdit();
    if (rights.edit) add.row.onSubmit();
  });
  useEffect(() => {
    if (isCovered) finishTyping();
  }, [isCovered]);

  /** Where the items fill the screen, the archived ones unfold below it. */
  function revealArchived() {
    if (!add.docked) return;
    after(SCROLL_DELAY_MS, () => list.current?.scrollToOffset(list.current.scrollOffset() + REVEALED));
  }

  const pageY = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.pageY;
  // What is being typed stays if the right to edit goes meanwhile.
  const hasAddRow = rights.edit || (!isReadOnly && add.row.text !== '');
  const addRow = hasAddRow && <ChecklistAddItemRow {...add.row} bottomInset={Math.max(bottom, 12)} />;
  const isAddRowBelow = !!addRow && add.docked;
  const end = keyboardHeight > 0 ? 24 : isAddRowBelow ? 16 : Math.max(bottom, 12) + 32;
  return (
    <>
      <View
        style={{ flex: 1 }}
        onLayout={({ nativeEvent }) => add.measure({ container: nativeEvent.layout.height })}
        onTouchStart={(event) => {
          pullFrom.current = (list.current?.scrollOffset() ?? 0) <= 0 ? pageY(event) : null;
        }}
        onTouchEnd={(event) => {
          const from = pullFrom.current;
          if (from !== null && !isDragging && pageY(event) - from >= PULL) void refresh();
        }}
      >
        <RowList
          ref={list}
          data={items}
          keyOf={keyOf}
          renderRow={renderRow}
          swipeActionsOf={(item) => itemSwipes(context, item, colors, t)}
          onDragBegin={() => setDragging(true)}
          onPlaceholderChange={() => undefined}
          onDragEnd={({ data, from, to }) => {
            // The touch that ends the drag must not count as a pull to refresh.
            after(0, () => setDragging(false));
            if (rights.edit) store.arrange(data, from !== to);
          }}
          alwaysBounceVertical
          overScrollMode="always"
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          // In browsers, `keyboardDismissMode` would also react when the list scrolls by itself.
          onScrollBeginDrag={Keyboard.dismiss}
          refreshControl={
            <RefreshControl
              refreshing={refreshing}
              onRefresh={() => void refresh()}
              tintColor={colors.primary}
              colors={[colors.primary]}
            />
          }
          onContentSizeChange={(_, content) => add.measure({ content })}
          contentContainerStyle={{ paddingBottom: end }}
        >
          {!isAddRowBelow && addRow}
          {/* Somebody who types in the row above them sees the end of the list, which must be that row. */}
          <View style={{ marginHorizontal: 20, display: add.hasFocus && !isAddRowBelow ? 'none' : 'flex' }}>
            <ArchivedItems onUnfold={revealArchived} />
          </View>
        </RowList>
      </View>
      {isAddRowBelow && addRow}
    </>
  );
}

/** Loads the checklist again, once at a time. */
function useRefresh() {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const { store } = useListContext();
  const [refreshing, setRefreshing] = useState(false);
  async function refresh() {
    if (refreshing || !store.get().id) return;
    setRefreshing(true);
    await store.load().catch((error) => alert(t('checklistDetail.errors.refreshFailed'), error));
    setRefreshing(false);
  }
  return { refreshing, refresh };
}
