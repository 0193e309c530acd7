/*
 * Checks the chat rules as plain functions, without drawing a screen. Most cases sit at an edge: a
 * size just below a megabyte, a day that returns, parents in a circle, a name that is also an
 * object property. The conversation tests use the real English translations, so changed wording
 * can break them.
 */
import { expect, test } from 'vitest';
import type { Comment } from '@/data/api';
import type { ConversationSummary } from '@/data/conversations';
import { i18n } from '@/i18n';
import { bytesOf } from '@/platform/files/base64';
import { taskBreadcrumb } from './breadcrumb';
import { previewText, visibleConversations, visiblePeople } from './conversations';
import { documentName, documentType } from './documents';
import { savedName, shownName, sizeText } from './file-text';
import { markedRuns } from './fold';
import { countReactions, ownReaction, REACTION_EMOJIS } from './reactions';
import { type MessageRow, rowsOf } from './rows';
import { dayLabel } from './times';

// "notes.final" keeps its name because ".final" looks like an extension, though its type is
// unknown and the reported one is used. "pdf" has no dot, so the whole name is read as the
// extension, and ".pdf" is then added. "constructor" exists on every plain object and must not be
// taken for an entry of the table.
test.each([
  ['Report', 'application/pdf', 'application/pdf', 'Report.pdf'],
  ['notes.final', 'text/plain', 'text/plain', 'notes.final'],
  ['data.CSV', 'application/vnd.ms-excel', 'text/csv', 'data.CSV'],
  ['pdf', '', 'application/pdf', 'pdf.pdf'],
  [' ', 'text/plain', 'text/plain', 'file.txt'],
  ['constructor', undefined, '', 'constructor'],
])('"%s", reported as %s, is attached as %s with the name "%s"', (name, reported, type, result) => {
  expect(documentType(name, reported)).toBe(type);
  expect(documentName(name, type, 'file')).toBe(result);
});

test('A text in base64 tells how many bytes it stands for', () => {
  // Lengths 0 to 4 cover base64 with no padding, with two signs and with one: "a" becomes "YQ=="
  // and must count as 1.
  for (const text of ['', 'a', 'ab', 'abc', 'abcd']) expect(bytesOf(btoa(text))).toBe(text.length);
});

// 1,048,575 bytes are one short of a megabyte, so they are rounded up to 1024 KB. Sizes may come
// as text; what isn't a positive number gives the fallback.
test.each([
  [1, '1 KB'],
  ['1023', '1 KB'],
  [1_048_575, '1024 KB'],
  [1_048_576, '1.0 MB'],
  [10_485_760, '10.0 MB'],
  [0, 'File'],
  ['much', 'File'],
  [null, 'File'],
])('%s bytes read "%s"', (size, text) => expect(sizeText(size, 'File')).toBe(text));

test('Only a long name of a file is shortened, and keeps its ending', () => {
  expect(shownName('Report.pdf')).toBe('Report.pdf');
  // The name has 77 characters. The first 20 end in "very v" and the last 14 are " year 2026.pdf".
  expect(shownName(`Report of the ${'very '.repeat(9)}long year 2026.pdf`)).toMatch(
    /^Report of the very v….* 2026\.pdf$/,
  );
});

test('A file can be saved under its name, whatever that is', () => {
  expect(savedName('a/b:c?.pdf', 5)).toBe('a_b_c_.pdf');
  expect(savedName('', 5)).toBe('file-5');
  // Each "ş" takes two bytes, so the limit of 240 bytes cuts the name to 120 letters, well before
  // the limit of characters. With ".docx" that makes 245 bytes.
  const long = savedName(`${'ş'.repeat(300)}.docx`, 5);
  expect(long).toMatch(/^ş+\.docx$/);
  expect(Buffer.from(long).length).toBeLessThan(255);
});

test('Reactions are counted in the order in which they came', () => {
  const reactions = [
    { emoji: '👍', userEmail: 'a' },
    { emoji: '❤️', userEmail: 'b' },
    { emoji: '👍', userEmail: 'c' },
  ];
  // The thumb came first and stays first, although its second vote came after the heart.
  expect(countReactions(reactions)).toEqual([
    { emoji: '👍', count: 2 },
    { emoji: '❤️', count: 1 },
  ]);
  expect(ownReaction(reactions, 'c')).toBe('👍');
  expect(new Set(REACTION_EMOJIS).size).toBe(40);
  // The heart consists of two code points. Without the second it would be a different string and
  // be counted apart.
  expect(REACTION_EMOJIS[1]).toBe('\u2764\uFE0F');
});

test('A search finds Turkish letters in any case and marks them whole', () => {
  // Plain lowercasing turns "İ" into two code units, which would shift the marked part. The
  // positions found must fit the original text.
  expect(markedRuns('Visit İSTANBUL now', 'istanbul')).toEqual([
    { text: 'Visit ', isMarked: false },
    { text: 'İSTANBUL', isMarked: true },
    { text: ' now', isMarked: false },
  ]);
  expect(markedRuns('Şen', ' sen ')).toEqual([{ text: 'Şen', isMarked: true }]);
  // Matches side by side stay separate runs.
  expect(markedRuns('aaa', 'a')).toHaveLength(3);
  expect(markedRuns('a', ' ')).toEqual([{ text: 'a', isMarked: false }]);
});

const message = (_id: string, authorEmail: string, createdAt: string): Comment => ({
  _id,
  authorEmail,
  createdAt,
});

// Message 4 has the same author as 3 but opens a new day, so it is named again. Message 5 has no
// valid time and gets a day of its own, after which message 6 returns to a day already shown.
test('Each day and each new speaker is named', () => {
  const rows = rowsOf([
    message('1', 'a', '2026-03-01T10:00:00'),
    message('2', 'a', '2026-03-01T11:00:00'),
    message('3', 'b', '2026-03-01T12:00:00'),
    message('4', 'b', '2026-03-02T12:00:00'),
    message('5', 'b', 'never'),
    message('6', 'b', '2026-03-02T12:00:00'),
  ]);
  // The day of messages 4 and 6 appears twice, so its second separator needs the message's id to
  // stay unique.
  expect(new Set(rows.map(({ id }) => id)).size).toBe(rows.length);
  const seen = rows.map((row) =>
    'day' in row ? 'day' : `${row.id}${(row as MessageRow).showName ? ' named' : ''}`,
  );
  expect(seen).toEqual([
    'day',
    '1 named',
    '2',
    '3 named',
    'day',
    '4 named',
    'day',
    '5 named',
    'day',
    '6 named',
  ]);
});

test.each([
  ['2026-03-01T00:00:00', 'Today'],
  ['2026-02-28T23:59:00', 'Yesterday'],
  ['2026-02-27T12:00:00', 'February 27, 2026'],
  ['never', ''],
])('%s is called "%s"', (time, label) => {
  // Without a zone this is noon in local time, so the expected days don't depend on where the test
  // runs.
  const now = new Date('2026-03-01T12:00:00').getTime();
  expect(dayLabel(time, now, 'en-US', { today: 'Today', yesterday: 'Yesterday' })).toBe(label);
});

test('A task is found below its parents, which may go in circles', () => {
  const project = { _id: 'p', name: 'P' };
  const tasks = [
    { _id: 'a', title: 'A', parentId: null },
    { _id: 'b', title: 'B', parentId: 'a' },
  ];
  // The parent is an object with only an id. Its title and its own parent must come from `tasks`.
  const task = { _id: 'c', title: 'C', parentId: { _id: 'b' } };
  expect(taskBreadcrumb({ task, tasks, project })).toEqual({
    label: 'P › A › B › C',
    projectId: 'p',
    focusTaskId: 'c',
  });
  // Now A names B as its parent: the climb goes C, B, A, meets B again and stops with each title
  // once.
  const circle = { _id: 'a', title: 'A', parentId: 'b' };
  expect(taskBreadcrumb({ task, tasks: [circle, tasks[1]!], project })?.label).toBe('P › A › B › C');
  // A bare task with only a project's id still has a path, without the project's name. Below, no
  // project is known at all.
  expect(taskBreadcrumb({ _id: 'c', title: 'C', projectId: 'p' })?.label).toBe('C');
  expect(taskBreadcrumb({ task })).toBeNull();
});

/**
 * The first belongs to workspace "w" directly, the third through its project, and the second to
 * none, which makes it personal.
 */
const conversations = [
  { _id: '1', resourceType: 'task', chatTitle: 'Paint', workspaceId: 'w', createdAt: '2026-01-01' },
  {
    _id: '2',
    resourceType: 'direct',
    chatTitle: 'Bo',
    lastMessage: { createdAt: '2026-01-03', imageUrl: '/x' },
  },
  { _id: '3', resourceType: 'checklistItem', chatTitle: '', project: { workspaceId: { _id: 'w' } } },
] as unknown as ConversationSummary[];

// "213" is the order by time: January 3, January 1, then the one without a date. "PERSONAL" isn't
// in any title here; it matches the translated kind of the second.
test.each([
  ['all', 'all', '', '213'],
  ['personal', 'all', '', '2'],
  ['company', 'all', '', '13'],
  ['all', 'direct', '', '2'],
  ['all', 'all', ' PERSONAL', '2'],
  ['all', 'all', 'nothing', ''],
])('In the filter %s, of the kind %s, "%s" finds %s', async (type, kind, query, ids) => {
  await i18n.changeLanguage('en');
  // `workspaceId` has to win over `id`, whose prefix would match no conversation.
  const filter = { type, id: 'company:w', workspaceId: 'w' };
  const lower = (text: string) => text.toLowerCase();
  const found = visibleConversations(conversations, { filter, kind, query, t: i18n.t, lower });
  expect(found.map(({ _id }) => _id).join('')).toBe(ids);
});

test('A row tells of the newest message; nobody writes to themselves', () => {
  // With both a photo and a file name, the photo decides the text.
  const lastMessage = { authorName: 'Ada', imageUrl: '/x', fileName: 'a.pdf' };
  expect(previewText({ ...conversations[0]!, lastMessage }, i18n.t)).toBe('Ada: Photo');
  expect(previewText(conversations[0]!, i18n.t)).toBe('Open chat');
  const people = [
    { _id: '1', email: 'Ada@example.org', fullName: 'Ada' },
    { _id: '2', email: 'bo@example.org', fullName: 'Bo' },
  ];
  // The case differs from Ada's listed address on purpose: she must still be left out.
  const options = { ownEmail: 'ada@example.org', query: '', lower: (text: string) => text.toLowerCase() };
  expect(visiblePeople(people, options)).toEqual([people[1]]);
});
