import { useState } from 'react';
import { i18n } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import type { Feedback } from '../store/views';

/** Lets a list speak to the user, also once its screen has gone. */
export function useFeedback(): Feedback {
  const alert = useAppAlert();
  const toast = useAppToast();
  const [feedback] = useState<Feedback>(() => ({ alert, toast, t: (key, values) => i18n.t(key, values) }));
  return feedback;
}
