import { useEffect } from 'react';
import {
  loadProjectCardView,
  PROJECT_CARD_VIEWS,
  type ProjectCardView,
  projectCardViewStore,
  setProjectCardView,
} from '@/data/preferences/project-card-view';
import { useStore } from '../hooks/useStore';

/** What the signed-in user wants to see on project cards, and how to change it. */
export function useProjectCardView(): {
  view: ProjectCardView;
  setProjectCardView: (view: ProjectCardView) => Promise<void>;
} {
  const { value } = useStore(projectCardViewStore);
  useEffect(() => void loadProjectCardView().catch(() => undefined), []);
  return { view: value ?? PROJECT_CARD_VIEWS.TITLE, setProjectCardView };
}
