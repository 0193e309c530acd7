import { useEffect, useSyncExternalStore } from 'react';
import {
  loadProjectCardView,
  PROJECT_CARD_VIEWS,
  type ProjectCardView,
  projectCardViewStore,
  setProjectCardView,
} from '@/data/project-card-view';

/** What the signed-in user wants to see on project cards, and how to change it. */
export function useProjectCardView(): {
  view: ProjectCardView;
  setProjectCardView: (view: ProjectCardView) => Promise<void>;
} {
  const { subscribe, getRecord } = projectCardViewStore;
  const { value } = useSyncExternalStore(subscribe, getRecord, getRecord);
  useEffect(() => void loadProjectCardView().catch(() => undefined), []);
  return { view: value ?? PROJECT_CARD_VIEWS.TITLE, setProjectCardView };
}
