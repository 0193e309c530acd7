/*
 * Guards a change of completion mode with a confirmation and reports how it went. The returned
 * function only opens the dialog; its second button runs `start`, which awaits the caller's
 * `change` and then shows a toast or an alert.
 */
import type { CompletionMode } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';

type Options = {
  present: CompletionMode;
  isAllowed: boolean;
  change: (mode: CompletionMode) => Promise<unknown>;
  onFailure?: (error: unknown) => void;
};

/** Changes a checklist's completion type, after a confirmation: the change resets all progress. */
export function useModeChange({ present, isAllowed, change, onFailure }: Options) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();

  async function start(mode: CompletionMode, name: string) {
    try {
      // The toast has to wait for this promise: a rejection skips it and goes to the catch.
      await change(mode);
      toast(
        t('checklistDetail.completionMode.updated'),
        t('checklistDetail.completionMode.started', { mode: name }),
      );
    } catch (error) {
      // The caller hears of the failure before the alert appears, so it can put its own state back
      // first.
      onFailure?.(error);
      alert(t('checklistDetail.errors.completionModeFailed'), error);
    }
  }

  return function requestCompletionModeChange(mode: CompletionMode) {
    // Choosing the present mode asks nothing, because confirming it would reset progress for no
    // change.
    if (!isAllowed || mode === present) return;
    // The translated name is taken once, so the dialog and the later toast name the mode alike.
    const name = t(`checklistDetail.completionMode.${mode}.title`);
    alert(
      t('checklistDetail.completionMode.changeTitle'),
      t('checklistDetail.completionMode.changeMessage', { mode: name }),
      [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('checklistDetail.completionMode.changeAction'), onPress: () => void start(mode, name) },
      ],
    );
  };
}
