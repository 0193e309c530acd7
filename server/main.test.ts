import { type ChildProcess, spawn } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { get } from 'node:https';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, test } from 'vitest';
import { createTestControl } from './test-control.ts';

const folder = mkdtempSync(join(tmpdir(), 'tenvolis-'));
const running: ChildProcess[] = [];

afterEach(() => {
  for (const child of running.splice(0)) child.kill('SIGKILL');
  rmSync(folder, { recursive: true, force: true });
});

function start(env: Record<string, string>) {
  const main = join(import.meta.dirname, 'main.ts');
  const child = spawn(process.execPath, [main], { env: { ...process.env, DATA_DIR: folder, ...env } });
  running.push(child);
  let output = '';
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (text) => (output += text));
  const ended = new Promise<number | null>((resolve) => child.on('exit', resolve));
  const ready = new Promise<void>((resolve) =>
    child.stdout.on('data', () => output.includes('is ready') && resolve()),
  );
  return { child, ended, ready, output: () => output };
}

async function freePort(): Promise<number> {
  const probe = createServer().listen(0, '127.0.0.1');
  await new Promise((resolve) => probe.once('listening', resolve));
  const { port } = probe.address() as { port: number };
  await new Promise((resolve) => probe.close(resolve));
  return port;
}

// Each start takes seconds on a busy computer.
test('what was answered is there after the process was killed', { timeout: 60_000 }, async () => {
  const port = await freePort();
  const address = `http://127.0.0.1:${port}`;
  const PUBLIC_URL = 'http://bakery.example:4000';
  const env = { PORT: String(port), PUBLIC_URL, DEMO_PASSWORD: 'with flour', TEST_CONTROLS: '1' };
  const login = async () => {
    const body = JSON.stringify({ email: 'owner@example.com', password: 'with flour' });
    const { token } = await (await fetch(`${address}/api/mobile/login`, { method: 'POST', body })).json();
    return { Authorization: `Bearer ${token}` };
  };

  const first = start(env);
  await first.ready;
  const headers = await login();
  const created = await fetch(`${address}/api/projects`, {
    method: 'POST',
    headers,
    body: '{"name":"Kept"}',
  });
  const { _id } = await created.json();
  const feed = await fetch(`${address}/api/me/calendar-feed`, { method: 'POST', headers });
  expect((await feed.json()).url).toMatch(`${PUBLIC_URL}/calendar/`);
  first.child.kill('SIGKILL');
  await first.ended;

  await start(env).ready;
  // The signing key was kept too: the old token still counts.
  const project = await (await fetch(`${address}/api/projects/${_id}`, { headers })).json();
  expect(project.name).toBe('Kept');

  await createTestControl(address).trouble({ path: '/api/me', times: 1, drop: 'before' });
  await expect(fetch(`${address}/api/me`, { headers })).rejects.toThrow();
  expect((await fetch(`${address}/api/me`, { headers })).status).toBe(200);
});

test('for other devices it speaks HTTPS at the same port', { timeout: 60_000 }, async () => {
  const port = await freePort();
  const server = start({ PORT: String(port), HOST: '127.0.0.1', DEMO: '0' });
  await server.ready;
  const ca = readFileSync(join(folder, 'certificate.pem'));
  const status = await new Promise((resolve, reject) => {
    get(`https://127.0.0.1:${port}/api/me`, { ca }, (answer) => resolve(answer.statusCode)).on(
      'error',
      reject,
    );
  });
  expect(status).toBe(401);
  expect((await fetch(`http://127.0.0.1:${port}/api/me`)).status).toBe(401);
  expect(server.output()).toContain(`https://127.0.0.1:${port}`);
});

test('a taken port and a folder or database that can not be used end it with a sentence', {
  timeout: 60_000,
}, async () => {
  const taken = createServer().listen(0, '127.0.0.1');
  await new Promise((resolve) => taken.once('listening', resolve));
  const { port } = taken.address() as { port: number };
  const ruin = join(folder, 'ruin');
  mkdirSync(ruin, { recursive: true });
  writeFileSync(join(ruin, 'tenvolis.sqlite'), 'This is no database.');
  const cases: [Record<string, string>, RegExp][] = [
    [{ PORT: String(port), DEMO: '0' }, RegExp(`^Port ${port} is taken\\. Set PORT to another one\\.$`)],
    [{ PORT: '0', DATA_DIR: import.meta.filename }, /^The folder .* can't be written to\..*$/],
    [{ PORT: '0', DATA_DIR: ruin }, /^The database in .* is damaged\..*$/],
  ];
  const started = cases.map(([env, sentence]) => ({ ...start(env), sentence }));
  for (const { ended, output, sentence } of started) {
    expect(await ended).toBe(1);
    expect(output().trim()).toMatch(sentence);
  }
  taken.close();
});
