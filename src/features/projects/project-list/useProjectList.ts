import { useTranslation } from '@/i18n';
import { newestFirst, type Scope, useScopedList } from '@/shell/card-list';

/** The active, archived or deleted projects in their order, and which one is pinned. */
export function useProjectList(scope: Scope) {
  const { t } = useTranslation();
  const list = useScopedList('project', scope, { loadFailure: t('home.errors.load') });
  /** `newest` ignores the manual order. */
  return { ...list, newest: newestFirst(list.records, list.pinnedId ?? null) };
}

export type ProjectList = ReturnType<typeof useProjectList>;
