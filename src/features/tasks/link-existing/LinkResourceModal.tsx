/*
 * Shows a sheet with a tab for each type, a search field, and the items that may be moved to the
 * given task. `useCandidates` loads both lists while the sheet is visible, and `linkCandidates`
 * filters the list of the chosen tab at each render. A pressed row goes to `choose` from
 * `useLinking`, and the id that hook returns comes back to the rows as spinner and lock.
 */
import { useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, TextInput } from 'react-native';
import type { Id, Task } from '@/data/records';
import { getDeviceLanguage, useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { SheetTabs } from '@/ui/sheet/SheetTabs';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import type { LinkedType } from '../rules/linked-entries';
import { CandidateRow } from './CandidateRow';
import { PickerFrame } from './PickerFrame';
import { linkCandidates } from './rules/candidates';
import { useCandidates } from './useCandidates';
import { useLinking } from './useLinking';

type Props = {
  visible: boolean;
  task: Task;
  projectId: Id;
  workspaceId: Id;
  onClose: () => void;
  /** An item was linked to the task. */
  onLinked: () => void;
};

/**
 * Maps a type to the task's field with its links: `LISTS.note` leads to `task.linkedNotes`.
 */
const LISTS = { note: 'linkedNotes', checklist: 'linkedChecklists' } as const;

/** Lets the user move an existing note or checklist to a task. */
export function LinkResourceModal({ visible, onClose, ...target }: Props) {
  // `projectId` and `onLinked` are not needed here; they stay in `target` and reach `useLinking`
  // through the spread.
  const { task, workspaceId } = target;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [type, setType] = useState<LinkedType>('note');
  // Both tabs share this query, so a typed word still applies after a change of tab.
  const [query, setQuery] = useState('');
  const lists = useCandidates(visible);
  const { linkingId, choose } = useLinking({ ...target, onClose });
  // One entry is the limit for each type. A task with one linked note shows the limit message on
  // the notes tab, while the checklists tab still offers its list. A missing field counts as 0.
  const isTaken = (task[LISTS[type]]?.length ?? 0) > 0;

  // The order of the tests decides what is seen: first the spinner until the lists are there, then
  // the limit message, and the list last.
  function body() {
    if (!lists) return <ActivityIndicator color={colors.primary} style={styles.message} />;
    const message = (text: string) => (
      <Text style={[styles.message, styles.text, { color: colors.muted }]}>{text}</Text>
    );
    if (isTaken) return message(t(`taskLinks.limit.${type}`));
    // `disabled` is true for the whole list as soon as one id is set, so a second move can't start
    // from here during the first. `keyboardShouldPersistTaps` lets a tap reach a row while the
    // keyboard is up, instead of only closing the keyboard.
    return (
      <FlatList
        data={linkCandidates<(typeof lists)[LinkedType][number]>(lists[type], {
          task,
          workspaceId,
          query,
          language: getDeviceLanguage(),
        })}
        keyExtractor={({ _id }) => _id}
        keyboardShouldPersistTaps="handled"
        ListEmptyComponent={message(t('taskLinks.picker.empty'))}
        renderItem={({ item }) => (
          <RecordBoundary
            record={item}
            draw={() => (
              <CandidateRow
                type={type}
                item={item}
                linking={item._id === linkingId}
                disabled={linkingId !== null}
                onPress={() => choose(type, item)}
              />
            )}
          />
        )}
      />
    );
  }

  return (
    <PickerFrame visible={visible} onClose={onClose}>
      <SheetTabs
        tabs={[
          ['note', t('taskLinks.picker.notes')],
          ['checklist', t('taskLinks.picker.checklists')],
        ]}
        shown={type}
        onChoose={setType}
      />
      <TextInput
        value={query}
        onChangeText={setQuery}
        autoCorrect={false}
        returnKeyType="search"
        placeholder={t('taskLinks.picker.search')}
        placeholderTextColor={colors.subtleText}
        accessibilityLabel={t('taskLinks.picker.search')}
        style={[styles.field, { color: colors.text, backgroundColor: colors.bg, borderColor: colors.border }]}
      />
      {body()}
    </PickerFrame>
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 46,
    marginVertical: spacing.md,
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderRadius: radius.md,
    fontFamily: fonts.regular,
    fontSize: 15,
  },
  message: { marginTop: spacing.xl },
  text: { textAlign: 'center', fontFamily: fonts.regular, fontSize: 13.5, lineHeight: 19 },
});
