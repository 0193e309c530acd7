import { api, type ProjectReview, type ReviewEntry } from '@/data/api';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { createLayers } from '@/data/layers';
import type { Id } from '@/data/records';
import { createState } from '@/data/state';

export type ReviewSettings = { requireTaskApproval?: boolean; reviewReminderHours?: number };

/** What the server says about one project's work. It is only ever read anew, never patched, but for its settings. */
export function createReviewStore(projectId: Id) {
  const copy = createLayers<ProjectReview | null>(null);
  const reading = createState({ isLoading: true, isRefreshing: false, error: null as unknown });
  const loads = onlyLatest();
  let isReading = false;
  let newest = Promise.resolve();

  async function read(): Promise<void> {
    const isWanted = loads.begin();
    isReading = true;
    let error: unknown = null;
    try {
      const answer = await api.getProjectReview(projectId);
      if (isWanted()) copy.accept(() => answer);
    } catch (failure) {
      error = failure;
    }
    // Who waits for an older reading gets what the newest brings.
    if (!isWanted()) return newest;
    isReading = false;
    reading.set({ error, isLoading: false, isRefreshing: false });
  }

  /** Never fails: see `reading`. */
  function loadReview(): Promise<void> {
    newest = read();
    return newest;
  }

  return {
    copy,
    reading,
    loadReview,
    /** Reads and shows what waits now. Unlike `loadReview`, it fails, and the page stays as it is. */
    async readPending(): Promise<ReviewEntry[]> {
      const answer = await api.getProjectReview(projectId);
      copy.accept(() => answer);
      return answer.pending;
    },
    refresh() {
      reading.set({ isRefreshing: true });
      return loadReview();
    },
    retry() {
      reading.set({ isLoading: true });
      return loadReview();
    },

    /** Shows the choice at once. If it fails, the last one that was saved shows again. */
    async saveSettings(settings: ReviewSettings): Promise<void> {
      try {
        await copy.change(
          (review) => review && { ...review, project: { ...review.project, ...settings } },
          () => api.updateProjectReviewSettings(projectId, settings),
        );
      } finally {
        // What was asked for before may still tell the old value.
        if (isReading) void loadReview();
      }
    },
  };
}

export type ReviewStore = ReturnType<typeof createReviewStore>;
