import type { ResourceItem } from '@/data/resource-item';
import { createState } from '@/data/state';
import { createSelection } from '@/shell/card-list/selection';
import type { HubView } from '../rules/views';

export type CreatableType = 'project' | 'note' | 'checklist';

export type HubScreenState = {
  view: HubView;
  /** The card whose menu is open. */
  openMenuKey: string;
  isCreateMenuOpen: boolean;
  isSearchOpen: boolean;
  /** What the workspace is being chosen for. */
  choosingFor: CreatableType | null;
  /** The workspace of the project that is being named. */
  newProjectIn: string | null;
  /** The card whose share sheet is open. */
  sharing: ResourceItem | null;
  isSharingSelection: boolean;
};

/** The state of one open hub, apart from its data. */
export function createHubScreen() {
  const { get, set, subscribe } = createState<HubScreenState>({
    view: 'all',
    openMenuKey: '',
    isCreateMenuOpen: false,
    isSearchOpen: false,
    choosingFor: null,
    newProjectIn: null,
    sharing: null,
    isSharingSelection: false,
  });
  const selection = createSelection();

  /** Clears the selection, and closes menus and the cell of a new project, before something else is shown. */
  function tidy(next: Partial<HubScreenState> = {}): void {
    selection.clear();
    set({ openMenuKey: '', isCreateMenuOpen: false, newProjectIn: null, ...next });
  }

  return {
    get,
    set,
    subscribe,
    selection,
    tidy,
    showView: (view: HubView) => tidy({ view }),
    openSearch: () => tidy({ isSearchOpen: true }),
    toggleCreateMenu: () => tidy({ isCreateMenuOpen: !get().isCreateMenuOpen }),
    choosePlaceFor: (choosingFor: CreatableType) => tidy({ choosingFor }),
  };
}

export type HubScreen = ReturnType<typeof createHubScreen>;
