import { useEffect } from 'react';
import { View } from 'react-native';
import { holdProjectUnlock, isProjectLocked, markProjectUnlocked, needsPin } from '@/data/project-lock';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { hideFromAppSwitcher } from '@/platform/screen/screen-privacy';
import { spacing } from '../theme';
import { Button } from '../widgets';
import { useRequestPin } from './PinRequestProvider';
import { useProjectLock } from './useProjectLock';

/**
 * Stands for what a page hides of these projects because they are locked. The PIN shows it until the user leaves the
 * page or the app.
 */
export function LockedContent({ projectIds }: { projectIds: readonly Id[] }) {
  const { t } = useTranslation();
  const lock = useProjectLock();
  const requestPin = useRequestPin();
  const lockedIds = [...new Set(projectIds)].filter((id) => isProjectLocked(lock, id));
  const shutIds = lockedIds.filter((id) => needsPin(lock, id));
  const openIds = lockedIds.filter((id) => !needsPin(lock, id));

  // Not only while it is open: leaving the app shuts it, but a phone draws nothing new by then.
  const hasLocked = lockedIds.length > 0;
  useEffect(() => (hasLocked ? hideFromAppSwitcher() : undefined), [hasLocked]);

  const open = async () => {
    const visit = await requestPin(shutIds);
    if (visit) for (const id of shutIds) markProjectUnlocked(id, visit);
  };
  return (
    <>
      {openIds.map((id) => (
        <KeptOpen key={id} id={id} />
      ))}
      {shutIds.length > 0 && (
        <View style={{ marginTop: spacing.sm, marginHorizontal: spacing.md }}>
          <Button outlined icon="lock-closed" label={t('projectLock.enterPin')} onPress={open} />
        </View>
      )}
    </>
  );
}

function KeptOpen({ id }: { id: Id }) {
  useEffect(() => holdProjectUnlock(id), [id]);
  return null;
}
