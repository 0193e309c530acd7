import { device } from './device.node.ts';

export function processState<T>(name: string, make: () => T): T {
  if (!device.processState.has(name)) device.processState.set(name, make());
  return device.processState.get(name) as T;
}
