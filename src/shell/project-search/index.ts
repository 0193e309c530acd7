export { ProjectSearch } from './ProjectSearch';
export type { SearchResult } from './types';
