/** Which workspace, or which kind of access, a read of content covers. */
export type AppDataFilter = {
  workspaceId?: string | null;
  access?: string | null;
  /** Never sent. It only selects the stored copy: see `scopeKeyOf`. */
  scopeWorkspaceId?: string | null;
};

export const scopePairs = (filter?: AppDataFilter | null): { workspaceId: string } | { access: string } =>
  filter?.workspaceId ? { workspaceId: filter.workspaceId } : { access: filter?.access || 'all' };
