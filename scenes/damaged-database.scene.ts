import { expect } from 'vitest';
import { scene } from './harness/scene.ts';

const as = 'ada@example.org';
const seed = { people: [{ email: as }], projects: [{ name: 'Bread', owner: as }] };

/** Runs in a page without the app, which would hold the files. Gives how many it has overwritten. */
async function damageDatabase(): Promise<number> {
  const headerSize = 4096;
  let count = 0;
  async function visit(folder: FileSystemDirectoryHandle): Promise<void> {
    for await (const entry of (folder as unknown as { values(): AsyncIterable<FileSystemHandle> }).values()) {
      if (entry.kind === 'directory') {
        await visit(entry as FileSystemDirectoryHandle);
        continue;
      }
      const file = entry as FileSystemFileHandle;
      const start = await (await file.getFile()).slice(0, headerSize).text();
      if (!/vemra-cache\.db\0/.test(start)) continue;
      const writer = await file.createWritable({ keepExistingData: true });
      await writer.write({ type: 'write', position: headerSize, data: 'no database '.repeat(500) });
      await writer.close();
      count += 1;
    }
  }
  await visit(await navigator.storage.getDirectory());
  return count;
}

scene('A damaged database is replaced, and the person told once', { as, seed }, async ({ phone }) => {
  const told = "This device's data was damaged";
  await phone.go('/projects');
  await phone.sees('Bread');
  await phone.page.waitForTimeout(2000);
  await phone.go('/api/health');
  expect(await phone.page.evaluate(damageDatabase)).toBe(1);

  await phone.go('/projects');
  await phone.sees(told);
  await phone.tap('Tamam');
  await phone.sees('Bread');
  await phone.page.waitForTimeout(2000);
  await phone.restart({ offline: true, route: '/projects' });
  await phone.sees('Bread');
  expect(await phone.page.getByText(told).count()).toBe(0);
});

scene(
  'A first start that was cut short leaves room for the database',
  { as, seed, route: '/api/health' },
  async ({ phone }) => {
    // The page went after the first of the database's files had been made.
    await phone.page.evaluate(async () => {
      const root = await navigator.storage.getDirectory();
      const folder = await root.getDirectoryHandle('expo-sqlite', { create: true });
      await folder.getFileHandle('first', { create: true });
    });
    await phone.go('/projects');
    await phone.sees('Bread');
    await phone.page.waitForTimeout(2000);
    await phone.restart({ offline: true, route: '/projects' });
    await phone.sees('Bread');
  },
);
