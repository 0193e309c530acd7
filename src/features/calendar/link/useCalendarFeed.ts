import { useState } from 'react';
import { api } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useGuardedAction } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';

/** The link by which other calendars read the user's tasks, and what can be done with it. */
export function useCalendarFeed() {
  const { t } = useTranslation();
  const status = useLoad(api.getCalendarFeed);
  const { isBusy, run } = useGuardedAction();
  // Empty unless the link was just created: the server sends it only then, and the app doesn't store it.
  const [link, setLink] = useState('');

  const failure = { title: t('calendarFeed.errorTitle'), message: t('calendarFeed.loadError') };
  const question = (name: 'regenerate' | 'revoke') => ({
    title: t(`calendarFeed.${name}ConfirmTitle`),
    message: t(`calendarFeed.${name}ConfirmMessage`),
    cancel: t('common.cancel'),
    confirm: t(`calendarFeed.${name}`),
  });
  const work = async () => {
    const { createdAt, url = '' } = await api.createCalendarFeed();
    status.set({ active: true, createdAt });
    setLink(url);
  };

  return {
    /** Unknown until the server has answered. */
    status: status.isLoading || status.error ? undefined : (status.data ?? {}),
    hasFailed: Boolean(status.error),
    link,
    isBusy,
    create: () => run({ work, failure }),
    regenerate: () => run({ question: question('regenerate'), work, failure }),
    revoke: () =>
      run({
        question: { ...question('revoke'), isDestructive: true },
        work: async () => {
          status.set((await api.revokeCalendarFeed()) ?? {});
          setLink('');
        },
        failure,
      }),
  };
}
