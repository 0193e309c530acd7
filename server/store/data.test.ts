import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openData } from './data.ts';
import type { Note } from './types.ts';

test('a note that was stored before a field was added has it after the next start', () => {
  const folder = mkdtempSync(join(tmpdir(), 'tenvolis-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const path = join(folder, 'data.db');
  const { store, notes } = openData(path);
  const old = { id: 'a', title: 'Plan', people: [], shares: [] } as Partial<Note> as Note;
  store.change(() => notes.put(old));
  store.close();
  const next = openData(path);
  expect(next.notes.get('a')).toMatchObject({ title: 'Plan', drawingData: [] });
  next.store.close();
});
