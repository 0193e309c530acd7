/** All requests go through here, except downloads to files. Tests and simulations replace it. */
export const transport = {
  /** A phone knows no `cache`, only the header that it stands for. */
  send: (url: string, { cache, headers, ...init }: RequestInit): Promise<Response> =>
    fetch(url, { ...init, headers: cache ? { ...headers, 'Cache-Control': cache } : headers }),
};
