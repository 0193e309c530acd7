import { keptFiles } from '@/platform/files/kept-files';

// Contents that aren't written to the device yet, or could not be. They are lost when the app ends.
const unwritten = new Map<string, string>();

/** The contents of unsent pictures and documents, in base64. They outlive a restart. */
export const contents = {
  /** Returns whether the content will survive a restart. */
  async keep(name: string, base64: string): Promise<boolean> {
    unwritten.set(name, base64);
    try {
      await keptFiles.write(name, base64);
      return unwritten.delete(name);
    } catch (error) {
      console.error('Ek cihaza yazılamadı:', error);
      return false;
    }
  },
  read: async (name: string): Promise<string> => unwritten.get(name) ?? keptFiles.read(name),
  async forget(names: string[]): Promise<void> {
    for (const name of names) unwritten.delete(name);
    await keptFiles.delete(...names).catch((error) => console.error('Ek cihazdan silinemedi:', error));
  },
};
