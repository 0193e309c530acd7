/** All requests go through here, except downloads to files. Tests and simulations replace it. */
export const transport = {
  send: (url: string, init: RequestInit): Promise<Response> => fetch(url, init),
};
