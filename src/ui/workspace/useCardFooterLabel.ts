import { useContext } from 'react';
import { cardFooterLabel } from '@/data/workspaces/card-footer';
import { WorkspaceContext } from './context';

const NOWHERE = { workspaces: [], activeWorkspace: null };

/** The text below a resource card, or null. Cards may also be drawn outside the provider. */
export const useCardFooterLabel = (
  resource: Parameters<typeof cardFooterLabel>[0],
  assignedByLabel?: string | null,
  scopeLabel?: string | null,
): string | null =>
  cardFooterLabel(resource, useContext(WorkspaceContext) ?? NOWHERE, assignedByLabel, scopeLabel);
