import { useTranslation } from '@/i18n';
import type { Home } from '../useHome';
import { RowSkeleton } from './RowSkeleton';
import { StatusLine } from './StatusLine';

type Props = { home: Pick<Home, 'isLoading' | 'hasLoaded'>; hasRows?: boolean; compact?: boolean };

/** A day that may have more rows than it shows: its reminders haven't been read. */
export function UnknownDay({ home, hasRows = false, compact = false }: Props) {
  const { t } = useTranslation();
  if (home.isLoading || !home.hasLoaded)
    return hasRows ? null : <RowSkeleton count={compact ? 2 : 3} compact={compact} />;
  return <StatusLine icon="cloud-offline-outline">{t('remindersPage.errors.load')}</StatusLine>;
}
