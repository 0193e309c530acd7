import { useEffect } from 'react';
import { useStore } from '@/ui/hooks/useStore';
import { loadStartPage, START_PAGES, type StartPage, setStartPage, startPageStore } from './start-page-store';

export type StartPageState = {
  page: StartPage;
  /** False while the user has never chosen one. */
  chosen: boolean;
  loaded: boolean;
  setStartPage: (page: StartPage) => Promise<void>;
};

export function useStartPage(): StartPageState {
  const { value, loaded } = useStore(startPageStore);
  useEffect(() => void loadStartPage(), []);
  return { page: value ?? START_PAGES.HOME, chosen: value !== null, loaded, setStartPage };
}
