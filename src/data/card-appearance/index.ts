export {
  type AppearanceInput,
  DEFAULT_WORKSPACE_CARD_COLORS,
  normalizeWorkspaceCardAppearance,
  WORKSPACE_CARD_EFFECTS,
  type WorkspaceCardAppearance,
  type WorkspaceCardEffect,
  type WorkspaceLike,
  workspaceKeyOf,
} from './appearance';
export { AppearanceNotSaved } from './sending';
export { type CardAppearanceState, getCardAppearances, subscribeCardAppearances } from './state';
export { loadWorkspaceCardAppearances, setWorkspaceCardAppearance } from './store';
