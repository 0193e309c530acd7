import { expect, test } from 'vitest';
import { createState } from '@/data/state';
import { type CreateRows, closeCreateRow, openCreateRow } from './create-openings';

const soup = { task: { _id: 'soup', title: 'Soup' }, depth: 0 };

function startScreen() {
  const screen = createState<CreateRows>({
    openRow: null,
    createOpenings: [],
  });
  const open = (under?: typeof soup, isListed?: () => boolean) => {
    openCreateRow(screen, under, isListed);
    return screen.get().openRow!;
  };
  return { screen, open };
}

test('a name waits in its own place while another row is open, until it is saved or given up', () => {
  const { screen, open } = startScreen();
  open().text = 'Bread';
  expect(open(soup).text).toBe('');
  const again = open();
  expect(again.text).toBe('Bread');
  closeCreateRow(screen, again);
  expect(open().text).toBe('');
});

test('a name typed below a task that somebody else has deleted waits in the row at the top', () => {
  const { open } = startScreen();
  open(soup).text = 'Cut onions';
  expect(open().text).toBe('');
  expect(open(undefined, () => false).text).toBe('Cut onions');
});

test('a name that is being saved is not offered twice, and its end leaves the next row open', () => {
  const { screen, open } = startScreen();
  const first = Object.assign(open(), { text: 'Bread', isBeingSaved: true });
  const second = open();
  expect(second.text).toBe('');
  closeCreateRow(screen, first);
  expect(screen.get().openRow).toBe(second);
});
