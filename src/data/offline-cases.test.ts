import { beforeEach, expect, test } from 'vitest';
import { type Phone, startPhone } from './testing/phone';

const ADA = 'ada@example.org';
let phone: Phone;
let workspaceId: string;

beforeEach(async () => {
  phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  workspaceId = String((await phone.app.api.getWorkspaces())[0]!._id);
  await phone.changes();
});

test('a note made and edited offline reaches the server once, and later edits reach the same note', async () => {
  phone.goOffline();
  const { api } = phone.app;
  const note = await api.createNote({ title: 'List', richContent: 'a' }, workspaceId);
  for (const richContent of ['ab', 'abc', 'abcd']) await api.updateNote(note._id, { richContent });
  await phone.goOnline();

  const [creation, ...rest] = await phone.changes();
  expect([creation?.call, creation?.body.richContent, rest]).toEqual(['POST /api/notes', 'abcd', []]);
  await api.updateNote(note._id, { richContent: 'abcde' });
  const notes = await api.getNotes();
  expect(notes.map(({ title, richContent }) => [title, richContent])).toEqual([['List', 'abcde']]);
});
