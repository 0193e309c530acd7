import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import { createApp } from './app.ts';
import { ownCertificate } from './own-certificate.ts';

afterEach(() => {
  vi.useRealTimers();
});

test('pages of other devices belong to HTTPS, unless a proxy stands before the server', async () => {
  const app = createApp();
  const page = '/reset-password/x?y=1%202';
  const direct = { httpsPort: 4000, publicUrl: 'http://localhost:4000' };
  const cases: [string, Partial<typeof app.env>, string | null][] = [
    ['http://192.168.1.5:4000', direct, 'https://192.168.1.5:4000'],
    ['http://[fe80::1]:4000', direct, 'https://[fe80::1]:4000'],
    ['http://kitchen', { httpsPort: 80, publicUrl: 'http://kitchen' }, 'https://kitchen:80'],
    ['http://192.168.1.5:4000', { ...direct, httpsPort: undefined }, null],
    ['https://192.168.1.5:4000', direct, null],
    ['http://localhost:4000', direct, null],
    ['http://127.0.0.1:4000', direct, null],
    ['http://bakery.example', direct, null],
    ['http://10.0.0.2:4000', { ...direct, publicUrl: 'https://bakery.example' }, null],
  ];
  for (const [origin, settings, better] of cases) {
    Object.assign(app.env, settings);
    const answer = await app.request(origin + page);
    expect(answer.headers.get('Location'), origin).toBe(better && better + page);
  }
});

test('the certificate is kept, and made anew when it is broken or ends soon', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tenvolis-'));
  const file = join(folder, 'certificate.pem');
  const certificate = () => ownCertificate(folder, ['localhost', '192.168.1.5', 'fe80::1']);
  const first = await certificate();
  expect(await certificate()).toBe(first);

  writeFileSync(file, first.slice(0, -200));
  const second = await certificate();
  expect(second).not.toBe(first);
  expect(readFileSync(file, 'utf8')).toBe(second);

  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 790 * 24 * 60 * 60_000 });
  expect(await certificate()).not.toBe(second);
  rmSync(folder, { recursive: true });
});
