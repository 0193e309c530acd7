import { useEffect, useSyncExternalStore } from 'react';
import { hasUntoldDamage, markDamageTold, subscribeDamage } from '@/data/database';
import { useTranslation } from '@/i18n';
import { useIsSplashShown } from '@/shell/startup/splash-context';
import { useAppAlert } from '@/ui/feedback';

/** Warns once that the device's database was damaged, and that unsent changes may be lost. Draws nothing. */
export function DamageNotice(): null {
  const alert = useAppAlert();
  const { t } = useTranslation();
  const isSplashShown = useIsSplashShown();
  const isUntold = useSyncExternalStore(subscribeDamage, hasUntoldDamage, () => false);
  useEffect(() => {
    if (!isUntold || isSplashShown) return;
    alert(t('userErrors.damagedTitle'), t('userErrors.damagedMessage'));
    void markDamageTold();
  }, [alert, isSplashShown, isUntold, t]);
  return null;
}
