/** A route to open: a path with its query, or a route pattern with its parameters. */
export type AppRoute = string | { pathname: string; params: Record<string, string> };
