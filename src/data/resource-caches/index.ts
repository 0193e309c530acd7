export { newestCopy } from './newest-copy';
export {
  mergeRecentNoteCreations,
  rememberRecentNoteCreation,
  subscribeRecentNoteCreations,
} from './recent-notes';
export {
  cachedReminders,
  clearReminderCache,
  invalidateReminders,
  peekCachedReminders,
  subscribeReminderChanges,
  warmReminderCache,
} from './reminders';
export {
  cacheChecklist,
  cacheChecklists,
  cacheNote,
  cacheNotes,
  cacheProject,
  cacheProjects,
  cacheProjectTasks,
  clearResourceCaches,
  getCachedChecklist,
  getCachedChecklists,
  getCachedNote,
  getCachedNotes,
  getCachedProject,
  getCachedProjectTasks,
  removeCachedChecklist,
  removeCachedNote,
} from './resources';
