/*
 * Shows the sound, permission and test buttons of an alarm, and a switch for adding it to the
 * phone, which appears only for an absolute time. Only that switch edits the form, through
 * `change`; the buttons open system pages or schedule a test. Failures of either kind end in a
 * warning toast.
 */
import { useTranslation } from '@/i18n';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import {
  needsFullScreenPermission,
  openChannelSettings,
  openFullScreenAlarmSettings,
} from '@/platform/alerts/system-pages';
import { useAppToast } from '@/ui/feedback';
import { ALARM_CHANNEL_ID, ensureAlarmChannel, scheduleTestAlarmNotification } from '../alerts';
import { FieldLabel, Hint } from './Field';
import type { FormValues } from './form-values';
import { SheetAction } from './SheetAction';
import { SwitchRow } from './SwitchRow';

const WARNING = { icon: 'alert-circle-outline' } as const;

type Props = { values: FormValues; change: (fields: Partial<FormValues>) => void };

/** How a loud reminder rings on this phone. */
export function AlarmFields({ values, change }: Props) {
  const { t } = useTranslation();
  const showToast = useAppToast();

  // Wraps a page opener into a press handler. It catches whatever rejects on the way, so the
  // openers need no error handling of their own.
  const open = (page: () => Promise<void>) => () =>
    void page().catch(() => showToast(t('remindersPage.alarm.settingsError'), '', WARNING));

  // The channel is set up before its page opens. If that fails, the page stays closed and `open`
  // shows the warning; without a notifications module the step is skipped and the page is still
  // tried.
  const openPhoneSounds = async () => {
    const notifications = await getNotificationsModule();
    // The page of a channel that was never set is empty.
    if (notifications) await ensureAlarmChannel(notifications);
    await openChannelSettings(ALARM_CHANNEL_ID);
  };

  const testAlarm = async () => {
    try {
      // A test can fail in two ways: a false result gives a warning without details, while a
      // thrown error is passed to the toast as its body.
      const isSet = await scheduleTestAlarmNotification();
      if (!isSet) return showToast(t('remindersPage.alarm.testFailed'), '', WARNING);
      showToast(t('remindersPage.alarm.testScheduled'), t('remindersPage.alarm.testScheduledBody'), {
        icon: 'alarm-outline',
      });
    } catch (error) {
      showToast(t('remindersPage.alarm.testFailed'), error, WARNING);
    }
  };

  return (
    <>
      <FieldLabel label={t('remindersPage.alarm.sound')} />
      <SheetAction
        label={t('remindersPage.alarm.pickPhoneSound')}
        icon="musical-notes-outline"
        onPress={open(openPhoneSounds)}
      />
      <Hint>{t('remindersPage.alarm.androidSoundHint')}</Hint>
      {needsFullScreenPermission && (
        <SheetAction
          label={t('remindersPage.alarm.fullScreenPermission')}
          icon="expand-outline"
          onPress={open(openFullScreenAlarmSettings)}
        />
      )}
      <SheetAction
        label={t('remindersPage.alarm.test')}
        icon="volume-high-outline"
        onPress={() => void testAlarm()}
      />
      {values.timingMode === 'absolute' && (
        <SwitchRow
          label={t('remindersPage.alarm.addToPhone')}
          hint={t('remindersPage.alarm.addToPhoneHint')}
          value={values.addToPhone}
          onChange={(addToPhone) => change({ addToPhone })}
        />
      )}
    </>
  );
}
