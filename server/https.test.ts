import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';
import { createApp } from './app.ts';
import { httpsAddress } from './https.ts';
import { ownCertificate } from './own-certificate.ts';

afterEach(() => {
  vi.useRealTimers();
});

test('pages of other devices belong to HTTPS, unless a proxy stands before the server', () => {
  const { env } = createApp();
  const direct = { ...env, httpsPort: 4000 };
  const cases: [string, typeof env, string | undefined][] = [
    ['http://192.168.1.5:4000/notes?id=1%202', direct, 'https://192.168.1.5:4000/notes?id=1%202'],
    ['http://[fe80::1]:4000/', direct, 'https://[fe80::1]:4000/'],
    ['http://kitchen/', { ...direct, httpsPort: 80, publicUrl: 'http://kitchen' }, 'https://kitchen:80/'],
    ['http://192.168.1.5:4000/', env, undefined],
    ['https://192.168.1.5:4000/', direct, undefined],
    ['http://localhost:4000/', direct, undefined],
    ['http://127.0.0.1:4000/', direct, undefined],
    ['http://bakery.example/', direct, undefined],
    ['http://10.0.0.2:4000/', { ...direct, publicUrl: 'https://bakery.example' }, undefined],
  ];
  for (const [address, its, better] of cases) expect(httpsAddress(address, its), address).toBe(better);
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
