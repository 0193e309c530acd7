import { device } from './device.node.ts';

export const transport = {
  send: (url: string, init: RequestInit): Promise<Response> => device.fetch(url, init),
};
