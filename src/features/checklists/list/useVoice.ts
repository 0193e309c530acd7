import { useState } from 'react';
import { i18n } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import type { Voice } from '../store/views';

/** Lets a list speak to the user, also once its screen has gone. */
export function useVoice(): Voice {
  const alert = useAppAlert();
  const toast = useAppToast();
  const [voice] = useState<Voice>(() => ({ alert, toast, t: (key, values) => i18n.t(key, values) }));
  return voice;
}
