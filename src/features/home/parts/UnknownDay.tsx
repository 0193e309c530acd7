import { useTranslation } from '@/i18n';
import type { Home } from '../useHome';
import { RowSkeleton } from './RowSkeleton';
import { StatusLine } from './StatusLine';

type Props = { home: Pick<Home, 'isLoading' | 'hasLoaded'>; compact?: boolean };

/** A day without rows that may have some: its reminders haven't been read. */
export function UnknownDay({ home, compact = false }: Props) {
  const { t } = useTranslation();
  if (home.isLoading || !home.hasLoaded) return <RowSkeleton count={compact ? 2 : 3} compact={compact} />;
  return <StatusLine icon="cloud-offline-outline">{t('remindersPage.errors.load')}</StatusLine>;
}
