import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { api } from '@/data/api';
import { isOffline } from '@/data/connection/connectivity';
import { mayPass } from '@/data/connection/failure';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { hapticFeedback, shownText } from '@/ui/widgets';
import type { ShownItem } from '../rules/item';
import { useList, useListContext } from './ListContext';

type Props = { onUnfold?: () => void };

/** The archived items of the list, folded away below the others. */
export function ArchivedItems({ onUnfold }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const alert = useAppAlert();
  const toast = useAppToast();
  const { store, rights } = useListContext();
  const checklistId = useList((list) => list.id);
  const archived = useList((list) => list.archived);
  const [isOpen, setOpen] = useState(false);
  if (archived.length === 0) return null;

  async function unarchiveItem({ _id }: ShownItem) {
    const put = (fields: Partial<ShownItem>) => store.putItem({ ...fields, _id: String(_id) });
    await store.settled();
    const isSent = !isOffline();
    // A save deletes what it lacks: from now on, each must have this item.
    put({ isArchived: false });
    try {
      const { item } = await api.updateChecklistItem(String(checklistId), String(_id), { archived: false });
      hapticFeedback.success();
      put({ ...item, isArchived: false });
      toast(t('checklistItem.toast.unarchived'));
    } catch (error) {
      // Without an answer, it may be restored all the same: then the next save must have it too.
      if (!isSent || !mayPass(error)) put({ isArchived: true });
      store.refresh();
      alert(t('checklistItem.errors.saveFailed'), error);
    }
  }

  return (
    <View>
      <Pressable
        accessibilityRole="button"
        aria-expanded={isOpen}
        onPress={() => {
          hapticFeedback.selection();
          setOpen(!isOpen);
          if (!isOpen) onUnfold?.();
        }}
        style={styles.toggle}
      >
        <Ionicons name="archive-outline" size={14} color={colors.muted} />
        <Text style={[styles.title, { color: colors.muted }]}>
          {t('checklistItem.archivedTitle', { count: archived.length })}
        </Text>
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={14} color={colors.muted} />
      </Pressable>
      {isOpen &&
        archived.map((item) => (
          <View key={item.clientId} style={styles.item}>
            <Text numberOfLines={2} style={[styles.text, { color: colors.muted }]}>
              {shownText(item.text)}
            </Text>
            {rights.edit && (
              <Pressable accessibilityRole="button" hitSlop={8} onPress={() => void unarchiveItem(item)}>
                <Text style={[styles.title, { color: colors.primary }]}>
                  {t('checklistItem.actions.unarchive')}
                </Text>
              </Pressable>
            )}
          </View>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  toggle: { minHeight: 40, paddingLeft: 5, flexDirection: 'row', alignItems: 'center', gap: 7 },
  title: { fontFamily: fonts.semibold, fontSize: 12, lineHeight: 16 },
  item: { minHeight: 38, paddingLeft: 28, flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1, minWidth: 0, fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
});
