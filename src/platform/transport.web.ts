import { wait } from './clock';

/** Far longer than a page that is left goes on after that, and too short to be noticed. */
const LEAVING_MS = 300;

export const transport = {
  /**
   * A browser fails all requests of a page that is left, and ends the page a moment later. In that moment nobody may
   * hear of it: a change that is kept for the next start would count as failed, and be forgotten.
   */
  send: (url: string, init: RequestInit): Promise<Response> =>
    fetch(url, init).catch(async (error) => {
      if (!init.signal?.aborted) await wait(LEAVING_MS);
      throw error;
    }),
};
