import { expect, test } from 'vitest';
import type { NoteStore } from '../store/note-store';
import { savedText, setPhoto, takeText, withNewPictures } from './new-pictures';

const image = (source: string) => `<img src="${source}">`;
const [one, two] = [image('pasted:1'), image('pasted:2')];

test('a new picture is saved once it is a photo', () => {
  const shown = `<p>a</p>${one}${two}<p>b</p>${image('/api/files/3')}`;
  const saved = savedText(shown, { 'pasted:1': '/api/files/1', 'pasted:2': '' });
  expect(saved).toBe(`<p>a</p>${image('/api/files/1')}<p>b</p>${image('/api/files/3')}`);
});

test.each([
  [
    'lines changed around it',
    `<p>a</p>${one}<p>b</p>`,
    '<p>new</p><p>a!</p><p>b</p><p>c</p>',
    `<p>new</p><p>a!</p>${one}<p>b</p><p>c</p>`,
  ],
  [
    'several stay in order',
    `<p>a</p>${one}${two}<p></p>`,
    '<p>a!</p><p></p>',
    `<p>a!</p>${one}${two}<p></p>`,
  ],
  [
    'with the empty line below it',
    `<p>a</p>${one}<p></p><p>b</p>`,
    '<p>a!</p><p>b</p>',
    `<p>a!</p>${one}<p></p><p>b</p>`,
  ],
  ['its lines became one', `<p>a b</p>${one}<p>c d</p>`, '<p>a b c d</p>', `<p>a b c d</p>${one}`],
  ['all else is gone', `<p>a</p>${one}<p>b</p>`, '<p></p>', `<p></p>${one}`],
  [
    'in a list',
    `<ul><li><p>a</p>${one}</li></ul>`,
    '<ul><li><p>0</p></li><li><p>a</p></li></ul>',
    `<ul><li><p>0</p></li><li><p>a</p>${one}</li></ul>`,
  ],
  ['nothing changed', `<p>a</p>${one}<p>b</p>`, '<p>a</p><p>b</p>', `<p>a</p>${one}<p>b</p>`],
])('a new picture in a text that others have changed: %s', (_, shown, saved, expected) => {
  expect(withNewPictures(saved, shown, { 'pasted:1': '', 'pasted:2': '' })).toBe(expected);
});

test('a new picture that fails changes no text, whoever has written that meanwhile', () => {
  // As a task writes it. The editor makes other HTML of it.
  const content = { richContent: '<ul>\n<li>a</li>\n</ul>' };
  const edits: string[] = [];
  const editText = (text: string) => edits.push(text);
  const store = { get: () => ({ content }), editText } as unknown as NoteStore;
  takeText(store, `<ul><li><p>a</p></li></ul>${one}<p></p>`, 0);
  content.richContent = '<ul>\n<li>b</li>\n</ul>';
  setPhoto(store, 'pasted:1', null);
  takeText(store, '<ul><li><p>b</p></li></ul><p></p>', 1);
  expect(edits).toEqual([]);

  takeText(store, '<ul><li><p>b</p></li></ul><p></p><p></p>', 1);
  expect(edits).toHaveLength(1);
});

test('lines that are joined over a picture still being stored stay joined', () => {
  const edits: string[] = [];
  const content = { richContent: '<p>Bread</p><p>Rolls</p>' };
  const store = { get: () => ({ content }), editText: (text: string) => edits.push(text) };
  for (const text of [`<p>Bread</p>${one}<p></p><p>Rolls</p>`, '<p>BreadRolls</p>'])
    takeText(store as unknown as NoteStore, text, 0);
  expect(edits).toEqual(['<p>BreadRolls</p>']);
});

test('a photo whose note was left before the editor had shown it is added below', () => {
  const content = { richContent: '<p>a</p>' };
  const editText = (text: string) => Object.assign(content, { richContent: text });
  const store = { get: () => ({ content }), editText } as unknown as NoteStore;
  setPhoto(store, 'pasted:1', '');
  takeText(store, `<p>a</p>${two}`, 0);
  takeText(store, '<p>a</p>', 0);
  setPhoto(store, 'pasted:1', '/api/files/1');
  // This one was removed again.
  setPhoto(store, 'pasted:2', '/api/files/2');
  expect(content.richContent).toBe(`<p>a</p>${image('/api/files/1')}<p></p>`);
});
