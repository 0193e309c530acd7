import { useEffect, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { forgetTypedTitles } from '@/data/api';
import { statusOf } from '@/data/connection/failure';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { FOCUS_DELAY, raiseKeyboard } from '@/platform/screen/soft-keyboard';
import { useAppAlert, useIsAlertOpen } from '@/ui/feedback';
import { createRowRules } from './create-row';

export type CreateRowProps = {
  /** Outlives the row: it keeps the typed name while the row is scrolled out of view. */
  opening: { text: string; isBeingSaved?: boolean };
  onSubmit: (name: string) => Promise<unknown>;
  onCancel: () => void;
  /** The text in `opening` has changed, or its save has begun or ended. */
  onTyped: () => void;
  /** The user has left the field. `save` submits the name as the row itself does. */
  onRequestDismiss: (name: string, save: () => void) => void;
};

const KEYBOARD_MS = 350;

export function useCreateRow({ opening, onSubmit, onCancel, onTyped, onRequestDismiss }: CreateRowProps) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const isAlertOpen = useIsAlertOpen();
  const field = useRef<TextInputInstance>(null);
  const [text, showText] = useState(opening.text);
  const [isBusy, setIsBusy] = useState(false);

  const actions = () => ({
    submit: onSubmit,
    close: onCancel,
    dismiss: (name: string) => onRequestDismiss(name, () => void rules.submit(name)),
    fail: (error: unknown) => {
      const isForbidden = statusOf(error) === 403;
      alert(
        t('tasksPage.errors.createFailedTitle'),
        isForbidden ? t('tasksPage.errors.createForbidden') : error,
      );
    },
    showBusy: (busy: boolean) => {
      opening.isBeingSaved = busy;
      onTyped();
      setIsBusy(busy);
    },
    refocus: () => field.current?.focus(),
    isAlertOpen,
  });
  const latest = useRef(actions);
  useEffect(() => {
    latest.current = actions;
  });
  const [rules] = useState(() => createRowRules(() => latest.current()));

  useEffect(() => {
    const stops = [
      after(FOCUS_DELAY, () => field.current?.focus()),
      // While the list moves, a phone may focus the new field without opening its keyboard.
      after(FOCUS_DELAY + KEYBOARD_MS, () => raiseKeyboard(field.current)),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }, []);

  return {
    field,
    text,
    isBusy,
    rules,
    setText(next: string) {
      rules.resume();
      opening.text = next;
      if (!next) forgetTypedTitles();
      onTyped();
      showText(next);
    },
  };
}
