export { StartPagePrompt } from './StartPagePrompt';
export { loadStartPage, START_PAGES, setStartPage } from './start-page-store';
export { ALL_NOTES_ROUTE, getStartRoute, HOME_ROUTE, startRouteFor } from './start-route';
export { type StartPageState, useStartPage } from './useStartPage';
