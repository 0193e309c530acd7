import { device, whileRunning } from '../device.node.ts';

export const keptFiles = {
  write: (name: string, base64: string): Promise<void> =>
    whileRunning(() => void device.keptFiles.set(name, base64)),
  read: (name: string): Promise<string> =>
    whileRunning(() => {
      const content = device.keptFiles.get(name);
      if (content === undefined) throw new Error(`No file ${name}`);
      return content;
    }),
  delete: (...names: string[]): Promise<void> =>
    whileRunning(() => {
      for (const name of names) device.keptFiles.delete(name);
    }),
};
