export { StartPagePrompt } from './StartPagePrompt';
export { loadStartPage, START_PAGES, type StartPage, setStartPage } from './start-page-store';
export { ALL_NOTES_ROUTE, getStartRoute, HOME_ROUTE, startRouteFor } from './start-route';
export { useOpenStartPage } from './useOpenStartPage';
export { type StartPageState, useStartPage } from './useStartPage';
