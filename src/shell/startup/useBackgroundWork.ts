import { useEffect } from 'react';
import { warmAppDataCache } from '@/data/app-data';
import { connectConversationTexts, warmConversationCache } from '@/data/conversations';
import { watchPhotoDeletions } from '@/data/photo-deletion';
import { watchProjectLock } from '@/data/project-lock';
import { startSyncEngine } from '@/data/sync';
import { i18n } from '@/i18n';

connectConversationTexts((failure) => i18n.t(`messagesPage.errors.${failure}`));

/** Work in the background that every screen relies on. */
export function useBackgroundWork(): void {
  useEffect(() => {
    warmAppDataCache().catch((error) => console.error(error));
    warmConversationCache().catch((error) => console.error(error));
    const stops = [startSyncEngine(), watchProjectLock(), watchPhotoDeletions()];
    return () => {
      for (const stop of stops) stop();
    };
  }, []);
}
