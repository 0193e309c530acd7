import { useEffect } from 'react';
import { View } from 'react-native';
import { holdProjectUnlock, markProjectUnlocked } from '@/data/project-lock';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { currentAppState } from '@/platform/app-state';
import { hideFromAppSwitcher } from '@/platform/screen/screen-privacy';
import { useRequestPin } from '@/ui/project-lock';
import { spacing } from '@/ui/theme';
import { Button } from '@/ui/widgets';

/** Stands for the content of locked projects. The PIN shows it until the user leaves the page or the app. */
export function LockedContent({ shutIds, openIds }: Record<'shutIds' | 'openIds', readonly Id[]>) {
  const { t } = useTranslation();
  const requestPin = useRequestPin();
  const open = async () => {
    // An answer that comes after the user has left the app opens nothing.
    if (!(await requestPin(shutIds)) || currentAppState() !== 'active') return;
    for (const id of shutIds) markProjectUnlocked(id);
  };
  return (
    <>
      {openIds.map((id) => (
        <KeptOpen key={id} id={id} />
      ))}
      {shutIds.length > 0 && (
        <View style={{ marginHorizontal: spacing.md }}>
          <Button outlined icon="lock-closed" label={t('projectLock.enterPin')} onPress={open} />
        </View>
      )}
    </>
  );
}

function KeptOpen({ id }: { id: Id }) {
  useEffect(() => holdProjectUnlock(id), [id]);
  useEffect(hideFromAppSwitcher, []);
  return null;
}
