import { useFonts } from 'expo-font';
import { useEffect } from 'react';
import { fontFiles } from '@/ui/theme/font-files';

/** True once the fonts have loaded or failed. After a failure the app uses the phone's own. */
export function useAppFonts(): boolean {
  const [loaded, error] = useFonts(fontFiles);
  useEffect(() => {
    if (error) console.warn('Font yüklenemedi:', error);
  }, [error]);
  return loaded || error !== null;
}
