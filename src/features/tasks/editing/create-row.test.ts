import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { createRowRules } from './create-row';

beforeAll(() => void vi.useFakeTimers());
afterAll(() => void vi.useRealTimers());

function startRow(submit = async (_: string) => {}) {
  const seen: string[] = [];
  const note = (what: string) => (value?: unknown) =>
    void seen.push(value === undefined ? what : `${what} ${value}`);
  const alert = { isOpen: false };
  const rules = createRowRules(() => ({
    submit,
    close: note('close'),
    dismiss: note('dismiss'),
    fail: note('fail'),
    showBusy: () => {},
    refocus: note('refocus'),
    isAlertOpen: () => alert.isOpen,
  }));
  return { rules, seen, alert };
}

test('a name is sent once, and the row closes when the task exists', async () => {
  const sent = vi.fn(async () => {});
  const { rules, seen } = startRow(sent);
  await rules.submit('   ');
  const both = [rules.submit(' Bread '), rules.submit('Bread')];
  rules.handleBlur('Bread');
  rules.cancel();
  expect(seen).toEqual([]);
  await Promise.all(both);
  expect(sent.mock.calls).toEqual([['Bread']]);
  expect(seen).toEqual(['close']);
});

test('a refused name stays for another try', async () => {
  const { rules, seen } = startRow(() => Promise.reject('no'));
  await rules.submit('Bread');
  rules.handleBlur('Bread');
  expect(seen).toEqual(['fail no']);
  rules.resume();
  rules.handleBlur(' Bread ');
  expect(seen).toEqual(['fail no', 'dismiss Bread']);
});

test('the alert of another row takes the focus without a question', () => {
  const { rules, seen, alert } = startRow();
  alert.isOpen = true;
  rules.handleBlur('Buns');
  alert.isOpen = false;
  rules.handleBlur('Buns');
  expect(seen).toEqual(['dismiss Buns']);
});

test('a finger that slides off a button gives the field its focus back', () => {
  const { rules, seen } = startRow();
  rules.pressBegins();
  rules.handleBlur('Bread');
  rules.pressEnds();
  vi.runAllTimers();
  rules.handleBlur('Bread');
  expect(seen).toEqual(['refocus', 'dismiss Bread']);
});
