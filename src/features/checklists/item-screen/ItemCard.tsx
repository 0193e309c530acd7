import { useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import type { ChecklistItem, Id } from '@/data/records';
import { createUnsent } from '@/data/unsent';
import { reviewCheckbox } from '@/features/review';
import { useTranslation } from '@/i18n';
import { useOnLeaving } from '@/ui/hooks/useOnLeaving';
import { useToday } from '@/ui/hooks/useToday';
import { useUnsent } from '@/ui/hooks/useUnsent';
import { Ionicons } from '@/ui/icons';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '@/ui/theme';
import { FIELD_LIMITS, growingField, shownText } from '@/ui/widgets';
import { effectiveItemDates, type TaskDates } from '../item-facts/dates';
import { itemDueMeta } from '../item-facts/due';
import { priorityColor } from '../item-facts/priority';
import { AnimatedCheckbox } from '../item-row/AnimatedCheckbox';
import { seenText } from '../rules/seen-text';
import type { TypedText } from '../store/reword-item';
import type { useTextSaving } from './useTextSaving';

type SaveText = ReturnType<typeof useTextSaving>['saveText'];

type Props = {
  item: ChecklistItem;
  taskDates: TaskDates | null;
  canComplete: boolean;
  canEdit: boolean;
  onToggle: () => void;
  /** Called when the text's field opens. */
  onEdit: () => void;
  onSaveText: SaveText;
};

/** The item itself: its tick box, its text, its dates, its priority and a reviewer's note. */
export function ItemCard({ item, taskDates, canComplete, canEdit, onToggle, onEdit, onSaveText }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const [isEditing, setEditing] = useState(false);
  const { startDate, dueDate } = effectiveItemDates(item, taskDates);
  const language = i18n.resolvedLanguage ?? i18n.language;
  const due = itemDueMeta(dueDate, item.done, language, colors, useToday(), startDate);
  const flag = priorityColor(item.priority, colors);
  const note = item.reviewState === 'changes_requested' && !item.done ? item.reviewNote : null;
  return (
    <View style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      <View style={styles.row}>
        <AnimatedCheckbox
          {...reviewCheckbox(item, colors)}
          size={22}
          disabled={!canComplete}
          onPress={onToggle}
        />
        {isEditing ? (
          <TextEditor
            itemId={item._id}
            text={item.text}
            onSave={onSaveText}
            onClose={() => setEditing(false)}
          />
        ) : (
          <Pressable
            accessibilityRole={canEdit && !item.done ? 'button' : undefined}
            disabled={!canEdit || !!item.done}
            onPress={() => {
              setEditing(true);
              onEdit();
            }}
            style={styles.fill}
          >
            <Text style={[styles.text, { color: item.done ? colors.muted : colors.text }]}>
              {shownText(item.text)}
            </Text>
          </Pressable>
        )}
      </View>
      {!!note && <Text style={[styles.note, { color: colors.danger }]}>{note}</Text>}
      {(due || flag) && (
        <View style={styles.facts}>
          {due && (
            <View style={styles.fact}>
              <Ionicons name="calendar-outline" size={14} color={due.color} />
              <Text style={[styles.label, { color: due.color }]}>{due.label}</Text>
            </View>
          )}
          {flag && item.priority && (
            <View style={styles.fact}>
              <Ionicons name="flag" size={14} color={flag} />
              <Text style={[styles.label, { color: flag }]}>{t(`taskDetail.priority.${item.priority}`)}</Text>
            </View>
          )}
        </View>
      )}
    </View>
  );
}

type EditorProps = { itemId: Id; text: string; onSave: SaveText; onClose: () => void };

const unsentTexts = createUnsent<TypedText | null>('item-text');

function TextEditor({ itemId, text, onSave, onClose }: EditorProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [opened] = useState(text);
  /** Until something is typed, the field shows the newest text. */
  const { value: typed, write: setTyped, drop } = useUnsent(unsentTexts, itemId, null);
  const [isSaving, setSaving] = useState(false);
  const isFinished = useRef(false);

  function close() {
    isFinished.current = true;
    drop();
    onClose();
  }

  const draft = typed && { ...typed, text: typed.text.trim() };
  const isNew = !!draft?.text && draft.text !== draft.before;

  async function save() {
    if (!isNew) return close();
    setSaving(true);
    await onSave(draft, close);
    setSaving(false);
  }

  useOnLeaving(() => {
    if (isNew && !isSaving && !isFinished.current) void save();
  });

  return (
    <View style={styles.fill}>
      <TextInput
        autoFocus
        multiline
        readOnly={isSaving}
        maxLength={Math.max(FIELD_LIMITS.checklistItem, text.length)}
        value={typed?.text ?? text}
        onChangeText={(now) =>
          setTyped({ before: typed?.before ?? seenText(now, { opened, present: text }), text: now })
        }
        accessibilityLabel={t('checklistDetail.accessibility.editItem')}
        style={[
          styles.text,
          styles.field,
          growingField,
          { color: colors.text, borderColor: colors.border, backgroundColor: colors.surfaceSoft },
        ]}
      />
      <View style={styles.buttons}>
        <Pressable accessibilityRole="button" disabled={isSaving} onPress={close} style={styles.button}>
          <Text style={[styles.buttonLabel, { color: colors.muted }]}>{t('common.cancel')}</Text>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          aria-busy={isSaving}
          disabled={isSaving}
          onPress={() => void save()}
          style={[styles.button, { backgroundColor: colors.primary }]}
        >
          {isSaving ? (
            <ActivityIndicator size="small" color={onPrimary(colors)} />
          ) : (
            <Text style={[styles.buttonLabel, { color: onPrimary(colors) }]}>{t('checklistItem.save')}</Text>
          )}
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    padding: spacing.lg,
    gap: spacing.md,
    borderRadius: radius.lg,
    borderWidth: StyleSheet.hairlineWidth,
  },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.md },
  fill: { flex: 1, minWidth: 0 },
  text: { fontFamily: fonts.medium, fontSize: 16, lineHeight: 22 },
  field: {
    minHeight: 64,
    padding: spacing.sm,
    textAlignVertical: 'top',
    borderRadius: radius.sm,
    borderWidth: StyleSheet.hairlineWidth,
  },
  buttons: { marginTop: spacing.sm, flexDirection: 'row', justifyContent: 'flex-end', gap: spacing.sm },
  button: {
    minWidth: 76,
    minHeight: 40,
    paddingHorizontal: spacing.md,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
  },
  buttonLabel: { fontFamily: fonts.bold, fontSize: 14, lineHeight: 19 },
  note: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  label: { fontFamily: fonts.semibold, fontSize: 12, lineHeight: 16 },
});
