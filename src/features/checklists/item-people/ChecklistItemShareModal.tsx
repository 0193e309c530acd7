import { useState } from 'react';
import { ActivityIndicator, FlatList, Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { api } from '@/data/api';
import type { Id } from '@/data/records';
import { getUser } from '@/data/session';
import { localeTag, lowerIn, normalizeLanguage, useTranslation } from '@/i18n';
import { useLoad } from '@/ui/hooks/useLoad';
import { Ionicons } from '@/ui/icons';
import { Sheet, SheetHeader } from '@/ui/sheet';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { CandidateRow } from './CandidateRow';
import { candidatesOf, findCandidates } from './rules/candidates';
import {
  type ChecklistItemAssignee,
  type ItemShare,
  selectionOf,
  sharesOf,
  toggleAction,
  togglePerson,
} from './rules/selection';

export type { ItemShare } from './rules/selection';

type Props = {
  visible: boolean;
  workspaceId?: Id;
  assignees?: readonly ChecklistItemAssignee[];
  /** Whether the giver may tick the item. */
  canComplete: boolean;
  /** Must show its own errors, and reject. After a success the caller closes the sheet. */
  onSave: (shares: ItemShare[]) => Promise<unknown>;
  onClose: () => void;
};

/** Gives single people rights on one item. They see nothing else of its checklist. */
export function ChecklistItemShareModal({ visible, workspaceId, assignees = [], ...props }: Props) {
  const { canComplete, onSave, onClose } = props;
  const { t, i18n } = useTranslation();
  const language = normalizeLanguage(i18n.language);
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const [selection, setSelection] = useState(() => selectionOf(assignees));
  const [query, setQuery] = useState('');
  const [isSaving, setSaving] = useState(false);
  const { data: candidates = [], isLoading } = useLoad(async () => {
    const [members, friends, user] = await Promise.all([
      workspaceId ? api.getWorkspaceMembers(workspaceId).catch(() => []) : [],
      api.getFriends({ optional: true }).catch(() => []),
      getUser().catch(() => null),
    ]);
    return candidatesOf({ members, friends, assignees, user }, localeTag(language));
  });
  const found = findCandidates(candidates, query, (text) => lowerIn(language, text));

  async function save() {
    setSaving(true);
    // `onSave` has already shown the error.
    await onSave(sharesOf(selection)).catch(() => undefined);
    setSaving(false);
  }

  return (
    <Sheet
      visible={visible}
      busy={isSaving}
      backAlwaysCloses
      maxHeight={0.88}
      handle={colors.border}
      onClose={onClose}
    >
      <SheetHeader
        eyebrow={t('checklistItem.share.title')}
        subtitle={t('checklistItem.share.hint')}
        closeLabel={t('common.cancel')}
      />
      <View style={[styles.search, { borderColor: colors.border, backgroundColor: colors.surfaceSoft }]}>
        <Ionicons name="search" size={16} color={colors.muted} />
        <TextInput
          value={query}
          onChangeText={setQuery}
          autoCapitalize="none"
          autoCorrect={false}
          placeholder={t('checklistItem.share.search')}
          placeholderTextColor={colors.subtleText}
          accessibilityLabel={t('checklistItem.share.search')}
          style={[styles.field, { color: colors.text }]}
        />
      </View>
      {isLoading ? (
        <ActivityIndicator color={colors.primary} style={styles.wait} />
      ) : (
        <FlatList
          data={found}
          keyExtractor={({ userId }) => userId}
          keyboardShouldPersistTaps="handled"
          style={styles.list}
          contentContainerStyle={styles.people}
          ListEmptyComponent={
            <Text style={[styles.empty, { color: colors.muted }]}>{t('checklistItem.share.empty')}</Text>
          }
          renderItem={({ item }) => (
            <CandidateRow
              person={item}
              actions={selection.get(item.userId)}
              onToggle={() => {
                hapticFeedback.selection();
                setSelection((before) => togglePerson(before, item.userId, canComplete));
              }}
              onToggleAction={(action) => {
                hapticFeedback.selection();
                setSelection((before) => toggleAction(before, item.userId, action));
              }}
            />
          )}
        />
      )}
      <Pressable
        accessibilityRole="button"
        aria-busy={isSaving}
        disabled={isSaving || isLoading}
        onPress={() => void save()}
        style={[
          styles.save,
          { marginBottom: Math.max(bottom, 12) + 8, backgroundColor: colors.primary },
          (isSaving || isLoading) && styles.disabled,
        ]}
      >
        {isSaving ? (
          <ActivityIndicator size="small" color={onPrimary(colors)} />
        ) : (
          <Text style={[styles.saveLabel, { color: onPrimary(colors) }]}>
            {t('checklistItem.share.save', { count: selection.size })}
          </Text>
        )}
      </Pressable>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  search: {
    height: 42,
    marginHorizontal: 20,
    marginBottom: spacing.sm,
    paddingHorizontal: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderRadius: radius.md,
    borderWidth: StyleSheet.hairlineWidth,
  },
  field: {
    flex: 1,
    padding: 0,
    fontFamily: fonts.regular,
    fontSize: 15,
  },
  wait: { marginVertical: 40 },
  list: { flexGrow: 0, flexShrink: 1 },
  people: { paddingHorizontal: 12 },
  empty: { marginVertical: 32, textAlign: 'center', fontFamily: fonts.regular, fontSize: 14 },
  save: {
    minHeight: 48,
    marginTop: spacing.md,
    marginHorizontal: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
  saveLabel: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 20 },
  disabled: { opacity: 0.5 },
});
