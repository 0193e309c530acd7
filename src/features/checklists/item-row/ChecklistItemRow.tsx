import { type HostInstance, Pressable, StyleSheet, Text, View } from 'react-native';
import type { Reminder } from '@/data/api';
import type { CompletionMode, Id } from '@/data/records';
import { reviewCheckbox } from '@/features/review';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';
import { unseenTitleStyle } from '@/ui/unseen';
import { shownText } from '@/ui/widgets';
import { ChecklistItemMeta } from '../item-facts/ChecklistItemMeta';
import type { TaskDates } from '../item-facts/dates';
import type { CompletionActor } from '../rules/actors';
import { MAX_ITEM_IMAGES, type ShownItem } from '../rules/item';
import { AnimatedCheckbox } from './AnimatedCheckbox';
import { AnimatedChecklistRow } from './AnimatedChecklistRow';
import { CompletionActors } from './CompletionActors';
import { ItemEditorButtons, ItemField } from './ItemEditor';
import { ItemImages } from './ItemImages';
import { RowButtons } from './RowButtons';

export type ChecklistItemRowProps = {
  item: ShownItem;
  /** Others have changed the item since the user last opened the list. */
  highlighted?: boolean;
  /** Starts to drag the row; called by a long press. */
  drag: () => void;
  isActive: boolean;
  checklistId: Id | null;
  workspaceId?: Id;
  token: string | null | undefined;
  completionMode: CompletionMode;
  completionActors: readonly CompletionActor[];
  tooltipOpen: boolean;
  editing: boolean;
  editingText: string;
  /** The address on this device of a photo that is being uploaded. */
  uploading?: string;
  hasReminder?: boolean;
  showReminder?: boolean;
  checkboxSize?: number;
  /** Denser, as inside a task. */
  compact?: boolean;
  showDelete?: boolean;
  canEditItems: boolean;
  canCompleteItems: boolean;
  canDelete: boolean;
  onToggle: () => void;
  onStartEdit: () => void;
  onChangeEditingText: (text: string) => void;
  /** May be called twice for one edit. */
  onFinishEdit: () => void;
  onAddImage: () => void;
  onRemoveImage: (image: unknown) => void;
  onOpenImage: (url: string, image: unknown) => void;
  onTouchTooltip?: () => void;
  onToggleTooltip: () => void;
  onReminderSaved?: (reminder: Reminder) => void;
  onDelete?: () => void;
  onOpenMenu?: (anchor: HostInstance | null) => void;
  onCloseMenu?: () => void;
  menuOpen?: boolean;
  onRequestRevision?: (actor: CompletionActor) => void;
  taskDates?: TaskDates | null;
};

const LONG_PRESS_MS = 280;

/** One item of a checklist. It has no state of its own: whether it is being edited comes with the props. */
export function ChecklistItemRow(props: ChecklistItemRowProps) {
  const { item, drag, isActive, editing, tooltipOpen, compact = false, canEditItems, token } = props;
  const { checkboxSize = 23, completionActors: actors, taskDates } = props;
  const { i18n } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const images = item.images ?? [];
  const canChange = canEditItems && !item.done;
  const longPress = canChange && !editing ? drag : undefined;
  const tint = (light: string, dark: string) => ({ backgroundColor: isDark ? dark : light });
  return (
    <AnimatedChecklistRow
      settling={!!item.completionAnimating}
      onLongPress={longPress}
      delayLongPress={LONG_PRESS_MS}
      disabled={isActive}
      // Only the buttons within the row take the keyboard's focus.
      focusable={false}
      style={[
        styles.row,
        { borderBottomColor: colors.border },
        compact ? styles.compactRow : !editing && styles.inset,
        compact && !editing && styles.compactRoom,
        editing && [
          styles.editingRow,
          compact ? styles.compactEditing : styles.editingInset,
          { borderBottomColor: colors.primary, borderLeftColor: colors.primary },
          tint('rgba(85,125,181,0.07)', 'rgba(130,167,199,0.10)'),
        ],
        isActive && tint('rgba(124,140,173,0.1)', 'rgba(130,167,199,0.14)'),
        tooltipOpen && styles.raised,
      ]}
    >
      <View
        style={[
          editing && { alignSelf: 'flex-start', paddingTop: 18 - checkboxSize / 2 },
          compact && !editing && styles.compactCheckbox,
        ]}
      >
        <AnimatedCheckbox
          {...reviewCheckbox(item, colors)}
          size={checkboxSize}
          disabled={!props.canCompleteItems}
          onPress={props.onToggle}
        />
      </View>
      <View style={styles.content}>
        {editing ? (
          <ItemField
            text={props.editingText}
            compact={compact}
            onChangeText={props.onChangeEditingText}
            onFinish={props.onFinishEdit}
          />
        ) : (
          <Pressable
            accessibilityRole={canChange ? 'button' : undefined}
            delayLongPress={LONG_PRESS_MS}
            onPress={item.done ? undefined : props.onStartEdit}
            onLongPress={longPress}
            disabled={isActive}
            style={compact ? styles.compactTextBox : styles.textBox}
          >
            <Text
              style={[
                styles.text,
                compact && styles.compactText,
                { color: item.done ? colors.subtleText : colors.text },
                props.highlighted && unseenTitleStyle,
              ]}
            >
              {shownText(item.text)}
            </Text>
            <ChecklistItemMeta
              item={item}
              colors={colors}
              language={i18n.resolvedLanguage ?? i18n.language}
              taskDates={taskDates}
              style={styles.meta}
            />
          </Pressable>
        )}
        <ItemImages
          images={images}
          uploading={props.uploading}
          token={token}
          onRemove={canChange ? props.onRemoveImage : undefined}
          onOpen={props.onOpenImage}
        />
      </View>
      {editing && (
        <ItemEditorButtons
          compact={compact}
          isUploading={!!props.uploading}
          canAddImage={!!item._id && images.length < MAX_ITEM_IMAGES}
          onAddImage={props.onAddImage}
          onFinish={props.onFinishEdit}
        />
      )}
      {!editing && actors.length > 0 && (
        <CompletionActors
          actors={actors}
          mode={props.completionMode}
          compact={compact}
          isOpen={tooltipOpen}
          onTouch={props.onTouchTooltip}
          onToggle={props.onToggleTooltip}
          onRevise={props.onRequestRevision}
        />
      )}
      {!editing && <RowButtons {...props} />}
    </AnimatedChecklistRow>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  compactRow: { minHeight: 38, alignItems: 'flex-start' },
  compactRoom: { paddingVertical: 5 },
  // The rows have the margins, and not the list, so that the row being edited can fill the whole width.
  inset: { marginHorizontal: 20 },
  editingRow: { alignItems: 'flex-start', borderLeftWidth: 3, borderBottomWidth: 1 },
  editingInset: { paddingLeft: 17, paddingRight: 20 },
  compactEditing: { paddingLeft: 2 },
  raised: { zIndex: 5 },
  compactCheckbox: { marginLeft: 5, marginTop: 7.5 },
  content: { flex: 1, minWidth: 0 },
  textBox: { minHeight: 44, paddingVertical: 8, justifyContent: 'center' },
  compactTextBox: { minHeight: 28, paddingVertical: 4, justifyContent: 'center' },
  text: { fontFamily: fonts.regular, fontSize: 16, lineHeight: 22 },
  compactText: { fontSize: 14, lineHeight: 20 },
  meta: { marginTop: 3 },
});
