/** The one way to the network. Tests and simulations put their own in its place. */
export const transport = {
  send: (url: string, init: RequestInit): Promise<Response> => fetch(url, init),
};
