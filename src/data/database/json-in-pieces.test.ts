import { expect, test, vi } from 'vitest';
import { jsonInPieces } from './json-in-pieces';

test('a copy written in pieces reads like one written in one go', async () => {
  const tasks = (count: number) =>
    Array.from({ length: count }, (_, at) => ({ _id: at, title: `"${at}" ş` }));
  const data = {
    tasksByProject: { 'a "large" one': tasks(501), exact: tasks(250), empty: [] },
    holes: [undefined, null],
    absent: undefined,
    currentUser: null,
    at: new Date(0),
    nothing: {},
  };
  const pause = vi.fn(async () => {});
  expect(await jsonInPieces(data, pause)).toBe(JSON.stringify(data));
  expect(pause).toHaveBeenCalledTimes(3);
});
