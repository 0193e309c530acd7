import { now } from '@/platform/clock';
import type { AppRoute } from '../app-route';
import { loadStartPage, START_PAGES, type StartPage } from './start-page-store';

export const HOME_ROUTE = '/home';
export const ALL_NOTES_ROUTE = { pathname: '/projects', params: { view: 'all' } };

/** The start page's route. `at` is new each time, so that a page that is open goes back to its "all" view. */
export const startRouteFor = (page: StartPage | null): AppRoute =>
  page === START_PAGES.ALL_NOTES
    ? { ...ALL_NOTES_ROUTE, params: { ...ALL_NOTES_ROUTE.params, at: String(now()) } }
    : HOME_ROUTE;

export const getStartRoute = async (): Promise<AppRoute> => startRouteFor(await loadStartPage());
