import { useTranslation } from '@/i18n';

/** Adds to a question about deleting what else would go to the trash. */
export function useDeleteWarning() {
  const { t } = useTranslation();
  return (question: string, linked: { notes: number; checklists: number }): string =>
    linked.notes + linked.checklists > 0
      ? `${question}\n\n${t('taskLinks.deleteWarning', linked)}`
      : question;
}
