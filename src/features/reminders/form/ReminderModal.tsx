/*
 * Puts the reminder form together: a sheet with header, scrolling fields and footer, plus a date
 * or time picker. `useReminderForm` supplies the values and the saving; the fields get `values`
 * and send partial updates back through `change`. `useKeepInView` ties the scroll view to the
 * fields, which reach it through the `KeepInView` context. While a save runs, the text fields are
 * read-only, the scrolled content ignores touches and the footer's buttons are disabled.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n';
import { DatePickerModal, TimePickerModal } from '@/ui/pickers';
import { Sheet, SheetHeader, usePutAside } from '@/ui/sheet';
import { spacing } from '@/ui/theme';
import type { ReminderRequest } from '../ReminderProvider';
import { AdvancedFields } from './AdvancedFields';
import { Field } from './Field';
import { TITLE_LIMIT } from './form-values';
import { KeepInView, useKeepInView } from './keep-in-view';
import { SheetFooter } from './SheetFooter';
import { TimingFields } from './TimingFields';
import { useReminderForm } from './useReminderForm';

type Props = {
  request: ReminderRequest;
  /** The reminder's workspace. Empty if the workspaces haven't loaded yet. */
  workspaceId: string;
  onClose: () => void;
};

/** The form for a new or an existing reminder. Mounted for each request, so that no values are left over. */
export function ReminderModal({ request, workspaceId, onClose }: Props) {
  const { t } = useTranslation();
  const { source } = request;
  // Which picker is open, or null for none. Both edit the same `values.at`, so one state is enough
  // and they can't be open together.
  const [picker, setPicker] = useState<'date' | 'time' | null>(null);
  const { values, change, isSaving, save, giveUp } = useReminderForm(request, workspaceId, onClose);
  // The sheet's own closing goes through `close`, while the Cancel button uses `giveUp`. Putting
  // the sheet aside only turns off its `visible`; this component isn't unmounted by it, so the
  // form's state isn't lost.
  const { isPutAside, close } = usePutAside(isSaving, onClose);
  const { ensureVisible, scrollBy, scrollProps } = useKeepInView();

  // With `picker` null this names the time picker, but nothing is rendered then: the element below
  // is guarded by `picker`.
  const Picker = picker === 'date' ? DatePickerModal : TimePickerModal;
  return (
    <>
      <Sheet
        visible={!isPutAside}
        animation="slide"
        closesOutside={false}
        maxHeight={0.94}
        // Hidden, not unmounted: the form keeps its state while a picker is open.
        style={picker ? styles.hidden : undefined}
        onClose={close}
      >
        <SheetHeader
          icon="notifications-outline"
          title={t(request.mode === 'edit' ? 'remindersPage.form.editTitle' : 'remindersPage.form.newTitle')}
          subtitle={source?.title || source?.type}
          subtitleLines={1}
          closeLabel={t('remindersPage.form.close')}
        />
        <KeepInView value={ensureVisible}>
          <ScrollView
            {...scrollProps}
            keyboardShouldPersistTaps="handled"
            style={styles.body}
            // What is changed while it saves would be lost when the form closes.
            contentContainerStyle={[styles.content, isSaving && styles.held]}
          >
            <Field
              label={t('remindersPage.form.titleLabel')}
              placeholder={t('remindersPage.form.titlePlaceholder')}
              value={values.title}
              maxLength={TITLE_LIMIT}
              readOnly={isSaving}
              onChangeText={(title) => change({ title })}
            />
            <Field
              label={t('remindersPage.form.description')}
              isOptional
              placeholder={t('remindersPage.form.descriptionPlaceholder')}
              value={values.description}
              maxLength={2000}
              readOnly={isSaving}
              multiline
              style={styles.description}
              onChangeText={(description) => change({ description })}
            />
            <TimingFields values={values} source={source} change={change} onPick={setPicker} />
            <AdvancedFields values={values} change={change} scrollBy={scrollBy} />
          </ScrollView>
        </KeepInView>
        <SheetFooter isSaving={isSaving} onCancel={giveUp} onSave={() => void save()} />
      </Sheet>
      {picker && (
        <Picker
          visible
          value={values.at}
          onClose={() => setPicker(null)}
          onConfirm={(at) => {
            // The picker starts from `values.at` and returns a whole `Date`, which replaces the
            // old one. Clearing `picker` then unmounts it and makes the sheet opaque again.
            change({ at });
            setPicker(null);
          }}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  hidden: { opacity: 0 },
  body: { flexGrow: 0, flexShrink: 1 },
  content: { paddingHorizontal: 20, paddingBottom: spacing.xl, gap: spacing.lg },
  held: { pointerEvents: 'none' },
  description: { minHeight: 78, textAlignVertical: 'top' },
});
