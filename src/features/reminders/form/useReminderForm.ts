import { useState } from 'react';
import type { Reminder } from '@/data/api';
import { createUnsent, type Unsent } from '@/data/unsent';
import { type TextKey, useTranslation } from '@/i18n';
import { now } from '@/platform/clock';
import { isSameDay } from '@/ui/calendar-days';
import { useAppToast } from '@/ui/feedback';
import { addPhoneAlarm } from '../alerts';
import type { ReminderRequest } from '../ReminderProvider';
import { type FormValues, initialValues, payloadOf } from './form-values';
import { type Attempt, createOperationIds, hasArrived, saveReminder } from './save-reminder';

/** What was neither saved nor discarded, as when the app was ended. With `attempt`, it was on its way. */
type Left = Partial<FormValues> & { attempt?: Attempt };
const unsentForms = createUnsent<Left>('reminder');

const placeOf = ({ reminder, source }: ReminderRequest, workspaceId: string) =>
  String(reminder?._id ?? (source ? [source.type, source.id, source.itemId].join(' ') : workspaceId));

const WARNING = { icon: 'alert-circle-outline' } as const;

function leftAt(place: string, unsent: Unsent<Left>, { mode, reminder }: ReminderRequest, now: number): Left {
  const { at, ...left } = unsent.get(place) ?? {};
  // Choices come back only beside words: alone, nobody would know where they come from.
  const isOver = left.attempt ? hasArrived(left.attempt) : !left.title && !left.description;
  if (isOver) {
    unsent.delete(place);
    return {};
  }
  // After a restart, it is a text.
  const time = new Date(at ?? 0);
  // Another day that was tapped for a new reminder is the newer choice.
  const tapped = mode !== 'edit' && reminder?.timing?.absolute;
  const isWanted = !tapped || isSameDay(time, new Date(tapped));
  return time.getTime() > now && isWanted ? { ...left, at: time } : left;
}

/** The values of the form, and how they are saved. */
export function useReminderForm(request: ReminderRequest, workspaceId: string, onClose: () => void) {
  const { t } = useTranslation();
  const showToast = useAppToast();
  const [unsent] = useState(unsentForms);
  // Fixed when the form opens, as the workspace of a new reminder may load later.
  const [place] = useState(() => placeOf(request, workspaceId));
  const [openedAt] = useState(now);
  const [{ attempt, ...left }] = useState(() => leftAt(place, unsent, request, openedAt));
  const [reminder, setReminder] = useState(request.reminder);
  // Only the fields that the user has changed. The others follow the reminder, should it change elsewhere.
  const [touched, setTouched] = useState<Partial<FormValues>>(left);
  const values: FormValues = { ...initialValues({ ...request, reminder }, openedAt), ...touched };
  const [isSaving, setIsSaving] = useState(false);
  const [operationIdOf] = useState(() => createOperationIds(attempt));

  const change = (fields: Partial<FormValues>) => {
    // What was sent was another reminder.
    unsent.set(place, { ...unsent.get(place), ...fields, attempt: undefined });
    setTouched((current) => ({ ...current, ...fields }));
  };

  /** Closes the form, and forgets what was typed. */
  const finish = () => {
    unsent.delete(place);
    onClose();
  };

  const refuse = (title: TextKey, body: TextKey) => showToast(t(title), t(body), WARNING);

  const addToPhone = async (reminder: Reminder) => {
    const result = await addPhoneAlarm(reminder);
    if (result === 'added') return;
    const reason = t(`remindersPage.alarm.phoneAlarmStatus.${result}`);
    showToast(t('remindersPage.alarm.phoneAlarmNotAdded'), reason, WARNING);
  };

  const save = async () => {
    if (isSaving) return;
    if (!workspaceId) {
      return refuse('remindersPage.workspaceRequired', 'remindersPage.workspaceRequiredMessage');
    }
    if (!values.title.trim()) {
      return refuse('remindersPage.toasts.titleRequired', 'remindersPage.toasts.titleRequiredBody');
    }
    setIsSaving(true);
    try {
      const payload = payloadOf(values, { ...request, reminder }, workspaceId);
      const edited = request.mode === 'edit' ? reminder : undefined;
      const id = operationIdOf(payload);
      if (!edited) unsent.set(place, { ...values, attempt: { id, payload } });
      const { reminder: saved, scheduled } = await saveReminder(payload, id, edited);
      showToast(
        t('remindersPage.toasts.saved'),
        scheduled > 0
          ? t('remindersPage.toasts.scheduled', { count: scheduled })
          : t('remindersPage.toasts.notScheduled'),
        scheduled > 0 ? { icon: 'notifications-outline' } : WARNING,
      );
      const isAlarm = values.alertType === 'alarm' && values.timingMode === 'absolute';
      if (isAlarm && values.addToPhone) void addToPhone(saved);
      request.onSaved?.(saved);
      finish();
    } catch (error) {
      // If the reminder was changed elsewhere, the form now shows the newer version, and can be saved again.
      const { serverData } = error as { serverData?: Reminder };
      if (serverData) setReminder(serverData);
      showToast(t('remindersPage.toasts.saveError'), error, WARNING);
    } finally {
      setIsSaving(false);
    }
  };

  return { values, change, isSaving, save, giveUp: finish };
}
