import { expect } from 'vitest';
import { scene } from './harness/scene.ts';

const as = 'ada@example.org';
const seed = { people: [{ email: as }], projects: [{ name: 'Bread', owner: as }] };

/**
 * Overwrites the database pages that contain this text, and returns their number. Runs in a browser page
 * without the app, which would keep the files locked.
 */
async function damagePagesWith(text: string): Promise<number> {
  const pageSize = 4096;
  let count = 0;
  async function visit(folder: FileSystemDirectoryHandle): Promise<void> {
    for await (const entry of (folder as unknown as { values(): AsyncIterable<FileSystemHandle> }).values()) {
      if (entry.kind === 'directory') {
        await visit(entry as FileSystemDirectoryHandle);
        continue;
      }
      const file = entry as FileSystemFileHandle;
      const content = new TextDecoder('latin1').decode(await (await file.getFile()).arrayBuffer());
      // In a browser, each file begins with an extra page, which holds the database's name.
      if (!/vemra-cache\.db\0/.test(content.slice(0, pageSize))) continue;
      const writer = await file.createWritable({ keepExistingData: true });
      for (let position = pageSize; position < content.length; position += pageSize) {
        if (!content.slice(position, position + pageSize).includes(text)) continue;
        await writer.write({ type: 'write', position, data: new Uint8Array(pageSize).fill(255) });
        count += 1;
      }
      await writer.close();
    }
  }
  await visit(await navigator.storage.getDirectory());
  return count;
}

const told = "This device's data was damaged";

scene('A file that is no database is replaced, and the person told once', { as, seed }, async ({ phone }) => {
  await phone.go('/projects');
  await phone.sees('Bread');
  await phone.wait(2000);
  await phone.go('/api/health');
  expect(await phone.page.evaluate(damagePagesWith, 'SQLite format 3')).toBe(1);

  await phone.go('/projects');
  await phone.sees(told);
  await phone.tap('Tamam');
  await phone.sees('Bread');
  await phone.wait(2000);
  await phone.restart({ offline: true, route: '/projects' });
  await phone.sees('Bread');
  expect(await phone.page.getByText(told).count()).toBe(0);
});

scene('A database with a damaged page is replaced unseen', { as, seed }, async ({ phone }) => {
  await phone.go('/projects');
  await phone.sees('Bread');
  await phone.wait(2000);
  await phone.go('/api/health');
  expect(await phone.page.evaluate(damagePagesWith, 'tasksByProject')).toBeGreaterThan(0);

  await phone.go('/projects');
  await phone.sees('Bread');
  await phone.wait(2000);
  expect(await phone.page.getByText(told).count()).toBe(0);
  await phone.restart({ offline: true, route: '/projects' });
  await phone.sees('Bread');
});

scene(
  'A first start that was cut short leaves room for the database',
  { as, seed, route: '/api/health' },
  async ({ phone }) => {
    // As if the app had been closed after creating the first of the database's files.
    await phone.page.evaluate(async () => {
      const root = await navigator.storage.getDirectory();
      const folder = await root.getDirectoryHandle('expo-sqlite', { create: true });
      await folder.getFileHandle('first', { create: true });
    });
    await phone.go('/projects');
    await phone.sees('Bread');
    await phone.wait(2000);
    await phone.restart({ offline: true, route: '/projects' });
    await phone.sees('Bread');
  },
);
