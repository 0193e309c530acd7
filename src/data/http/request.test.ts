import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { readSnapshot, writeSnapshot } from '../database';
import { saveAuth } from '../session';
import { request } from './index';

let answer: () => Response | Promise<Response>;
let sent: string[];

beforeEach(async () => {
  device.erase();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  sent = [];
  answer = () => Response.json({});
  device.fetch = async (url) => {
    sent.push(url);
    return answer();
  };
  await saveAuth('token', { _id: 'ada' }, 'refresh');
});

const refusal = (body: unknown, status = 422, headers = {}) => {
  answer = () => Response.json(body, { status, headers });
  return request('/api/workspaces').catch((error) => error);
};

test.each<[object, object, Record<string, string>?]>([
  [
    { message: 'No.', code: 'A', details: [1] },
    { message: 'No.', code: 'A', details: [1], status: 422 },
  ],
  [{ error: 'No.' }, { message: 'No.', code: undefined }],
  [{ error: { message: 'No.', code: 'B' } }, { message: 'No.', code: 'B' }],
  [{}, { message: 'HTTP 422' }],
  [{}, { retryAfterSeconds: 10 }, { 'Retry-After': '10' }],
  [{ retryAfter: 5 }, { retryAfterSeconds: 5 }, { 'Retry-After': '10' }],
  [{ details: { retryAfter: 7 } }, { retryAfterSeconds: 7 }],
  [{ message: '2 dakika sonra deneyin' }, { retryAfterSeconds: 120 }],
  [{ message: 'Za 45 sekund' }, { retryAfterSeconds: 45 }],
  [{ message: 'At most 30 letters' }, { retryAfterSeconds: undefined }],
])('the refusal %j says %j', async (body, fields, headers) => {
  expect(await refusal(body, 422, headers)).toMatchObject(fields);
});

test.each([
  ['PERMISSION_DENIED', {}, false],
  ['INVITATION_NOT_FOUND', {}, true],
  ['PERMISSION_DENIED', { purgeCacheOnAccessError: false }, true],
])('after a 403 %s with %j, the stored copy is kept: %s', async (code, options, isKept) => {
  await writeSnapshot('ada', 'access:all', { notes: [] });
  answer = () => Response.json({ code }, { status: 403 });
  await request('/api/workspaces', options).catch(() => {});
  expect(Boolean(await readSnapshot('ada', 'access:all'))).toBe(isKept);
});

test.each([200, 403, 404, 504])('a page with status %i is no answer', async (status) => {
  await writeSnapshot('ada', 'access:all', { notes: [] });
  answer = () => new Response('<html>', { status });
  await expect(request('/api/workspaces')).rejects.toMatchObject({ name: 'NoAnswer' });
  expect(await readSnapshot('ada', 'access:all')).not.toBeNull();
});

test('a read that meets a server out of service has no answer, but the reason in its words', async () => {
  const ask = (options = {}) => {
    answer = () => Response.json({ message: 'Closed for lunch.' }, { status: 503 });
    return request('/api/workspaces', options).catch(({ name, message }) => [name, message]);
  };
  expect(await ask()).toEqual(['NoAnswer', 'Closed for lunch.']);
  expect(await ask({ method: 'POST', queueWhenOffline: false })).toEqual(['ApiError', 'Closed for lunch.']);
});

test('identical reads share one exchange, which no single caller can abort', async () => {
  const left = new AbortController();
  const reads = [request('/api/workspaces', { signal: left.signal }), request('/api/workspaces')];
  left.abort();
  const [first, second] = await Promise.allSettled(reads);
  expect([first?.status, second?.status, sent.length]).toEqual(['rejected', 'fulfilled', 1]);
  expect(await request('/api/workspaces', { fallbackOn404: null })).toEqual({});
  for (const body of ['{}', '<html>']) {
    answer = () => new Response(body, { status: 404 });
    expect(await request('/api/workspaces', { fallbackOn404: null })).toBeNull();
  }
});

test('whoever asks after a change, of whatever kind, gets no answer from before it', async () => {
  const early = Promise.withResolvers<Response>();
  answer = () => early.promise;
  const reads = [request('/api/reminders')];
  await vi.waitUntil(() => sent.length === 1);
  answer = () => Response.json('new');
  await request('/api/reminders', { method: 'POST', queueWhenOffline: false });
  reads.push(request('/api/reminders'));
  early.resolve(Response.json('old'));
  expect(await Promise.all(reads)).toEqual(['old', 'new']);
});

test('a request that gets no answer ends, later for a larger body', async () => {
  vi.useFakeTimers();
  answer = () => new Promise(() => {});
  const outcomes: string[] = [];
  const send = (name: string, body?: string) =>
    request('/api/upload', { method: 'POST', body, queueWhenOffline: false }).catch((error) =>
      outcomes.push(`${name}: ${error.message}`),
    );
  send('small');
  send('large', JSON.stringify({ data: 'x'.repeat(400_000) }));
  await vi.advanceTimersByTimeAsync(35_000);
  expect(outcomes).toEqual(['small: The request timed out.']);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(outcomes).toHaveLength(2);
  // The next question to the silent server is answered.
  answer = () => Response.json({});
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
});

test('an answer that comes slowly is read to its end, and one that stops halfway is none', async () => {
  vi.useFakeTimers();
  const bytes = new TextEncoder().encode('["Zoë"]');
  const answerIn = (count: number) => () => {
    const pieces = [...bytes.slice(0, count)];
    const pull = async (body: ReadableStreamDefaultController) => {
      await new Promise((resolve) => setTimeout(resolve, 20_000));
      const next = pieces.shift();
      if (next !== undefined) body.enqueue(Uint8Array.of(next));
      else if (count === bytes.length) body.close();
      else await new Promise(() => {});
    };
    return new Response(new ReadableStream({ pull }));
  };
  const outcomes: unknown[] = [];
  for (const count of [bytes.length, 3]) {
    answer = answerIn(count);
    request('/api/workspaces').then(
      (value) => outcomes.push(value),
      (error) => outcomes.push(error.message),
    );
    await vi.advanceTimersByTimeAsync(400_000);
  }
  expect(outcomes).toEqual([['Zoë'], 'The request timed out.']);
  vi.useRealTimers();
});
