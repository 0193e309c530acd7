import { device, whileRunning } from './device.node.ts';

export const transport = {
  send: (url: string, init: RequestInit): Promise<Response> => whileRunning(() => device.fetch(url, init)),
};
