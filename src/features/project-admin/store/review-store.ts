import { api, type ProjectReview, type ReviewEntry } from '@/data/api';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { patiently } from '@/data/connection/patiently';
import { createLayers } from '@/data/layers';
import type { Id } from '@/data/records';
import { createState } from '@/data/state';

export type ReviewSettings = { requireTaskApproval?: boolean; reviewReminderHours?: number };

/**
 * The server's review data of one project. `saveSettings` shows its change at once. After any other change,
 * such as an approval, call `loadReview`.
 */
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
    // A newer read has begun: resolve together with it.
    if (!isWanted()) return newest;
    isReading = false;
    reading.set({ error, isLoading: false, isRefreshing: false });
  }

  /** Never throws: `reading` has the error. */
  function loadReview(): Promise<void> {
    newest = read();
    return newest;
  }

  return {
    copy,
    reading,
    loadReview,
    /**
     * Loads the review data again and returns the submissions that are still pending. Throws if that fails,
     * whereas `loadReview` puts the error into `reading`.
     */
    async readPending(): Promise<ReviewEntry[]> {
      const answer = await patiently(() => api.getProjectReview(projectId));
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

    /** Shows the new settings at once. If saving fails, the last saved ones show again. */
    async saveSettings(settings: ReviewSettings): Promise<void> {
      try {
        await copy.change(
          (review) => review && { ...review, project: { ...review.project, ...settings } },
          () => api.updateProjectReviewSettings(projectId, settings),
        );
      } finally {
        // A read that began earlier may still bring the old value.
        if (isReading) void loadReview();
      }
    },
  };
}

export type ReviewStore = ReturnType<typeof createReviewStore>;
