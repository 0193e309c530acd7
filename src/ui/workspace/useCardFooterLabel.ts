import { useContext } from 'react';
import { cardFooterLabel } from '@/data/workspaces/card-footer';
import { WorkspaceContext } from './context';

const NOWHERE = { workspaces: [], activeWorkspace: null };

/** The text at a card's bottom edge, or null. Works for cards outside the `WorkspaceContext` too. */
export const useCardFooterLabel = (
  resource: Parameters<typeof cardFooterLabel>[0],
  assignedByLabel?: string | null,
  scopeLabel?: string | null,
): string | null =>
  cardFooterLabel(resource, useContext(WorkspaceContext) ?? NOWHERE, assignedByLabel, scopeLabel);
