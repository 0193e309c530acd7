import { useState } from 'react';
import { i18n } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import type { Feedback } from '../store/views';

/** Lets a list's store show alerts and toasts, even after its screen was closed. */
export function useFeedback(): Feedback {
  const alert = useAppAlert();
  const toast = useAppToast();
  const [feedback] = useState<Feedback>(() => ({ alert, toast, t: (key, values) => i18n.t(key, values) }));
  return feedback;
}
