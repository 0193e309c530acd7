/** Where a press leads: a path with its query, or a route pattern with what fills it. */
export type AppRoute = string | { pathname: string; params: Record<string, string> };
