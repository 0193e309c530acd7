const ROOM = 24;

/** Whether the add row is pinned below the list. It goes back only once the list is clearly shorter again. */
export const isDocked = (wasDocked: boolean, content: number, container: number): boolean =>
  content > container - (wasDocked ? ROOM : 0);
