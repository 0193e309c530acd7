import { mkdirSync, writeFileSync } from 'node:fs';
import { networkInterfaces } from 'node:os';
import { join, resolve } from 'node:path';
import { serve } from '@hono/node-server';
import { createApp } from './app.ts';
import { speakHttps } from './https.ts';
import { ownCertificate } from './own-certificate.ts';
import { demoPeople } from './seed/demo.ts';
import { startDemo } from './seed/start-demo.ts';
import type { Mail } from './store/types.ts';

const { env } = process;
const port = Number(env.PORT || 4000);
const host = env.HOST || '127.0.0.1';
const dataDir = resolve(env.DATA_DIR || '.data');
const mailDir = join(dataDir, 'mails');
const isTest = env.TEST_CONTROLS === '1';

function giveUp(message: string): never {
  console.error(message);
  process.exit(1);
}

/** Nothing is really sent: each mail becomes a file that the person at this computer can open. */
function deliver({ at, to, subject, text }: Mail) {
  const name = `${at.replaceAll(':', '-')}.txt`;
  writeFileSync(join(mailDir, name), `To: ${to}\nSubject: ${subject}\n\n${text}\n`, { mode: 0o600 });
}

/** The file is no database, or what it holds can't be read. */
const isDamaged = (error: unknown) =>
  error instanceof SyntaxError || (error instanceof Error && /not a database|malformed/.test(error.message));

function open() {
  try {
    mkdirSync(mailDir, { recursive: true, mode: 0o700 });
    return createApp({
      dataDir,
      test: isTest,
      publicUrl,
      staticDir: resolve(import.meta.dirname, '../dist/web'),
      deliver,
    });
  } catch (error) {
    const isBusy = error instanceof Error && error.message.includes('locked');
    if (isBusy) giveUp(`The folder ${dataDir} is in use by another TenvoLis server.`);
    if (isDamaged(error)) {
      giveUp(
        `The database in ${dataDir} is damaged. Put an older copy in its place, or set DATA_DIR to another folder.`,
      );
    }
    giveUp(`The folder ${dataDir} can't be written to. Set DATA_DIR to another one.`);
  }
}

if (!(port >= 0 && port < 65_536)) giveUp('PORT must be a number below 65536.');
// Never taken from a request: a stranger could have links to another server mailed to somebody.
const publicUrl = env.PUBLIC_URL ? URL.parse(env.PUBLIC_URL)?.origin : `http://localhost:${port}`;
if (!publicUrl?.startsWith('http')) giveUp('PUBLIC_URL must be like http://192.168.1.5:4000.');
const app = open();
const demoPassword = startDemo(app.env, env.DEMO !== '0', env.DEMO_PASSWORD);

/** Where other devices find this computer. */
function ownAddresses(): string[] {
  if (host !== '0.0.0.0' && host !== '::') return [host];
  const all = Object.values(networkInterfaces()).flatMap((each) => each ?? []);
  return all.filter(({ family, internal }) => family === 'IPv4' && !internal).map(({ address }) => address);
}

const isForOthers = !!env.HOST && !isTest;
const addresses = isForOthers ? ownAddresses() : [];
// A page over HTTPS can't call a server over plain HTTP.
const mayHaveHttps = isForOthers && !env.API_URL?.startsWith('http:');
const certificate =
  mayHaveHttps &&
  (await ownCertificate(dataDir, ['localhost', ...addresses]).catch((error) => {
    console.error(`Other devices get plain HTTP only, since there is no certificate: ${error.message}`);
  }));
const server = serve({ fetch: app.fetch, port, hostname: isTest ? '127.0.0.1' : host }, () => {
  console.log(`TenvoLis is ready at http://localhost:${port}`);
  for (const address of addresses) {
    const name = address.includes(':') ? `[${address}]` : address;
    console.log(`On other devices: ${certificate ? 'https' : 'http'}://${name}:${port}`);
  }
  if (certificate) console.log("Their browsers warn of the server's own certificate: go on.");
  if (demoPassword === null) return;
  console.log(`Sign in with the password ${demoPassword} as`);
  for (const { email, fullName, role } of demoPeople) console.log(`  ${email}  ${fullName}, ${role}`);
});
if (certificate) {
  speakHttps(server, certificate);
  app.env.httpsPort = port;
}
server.on('error', (error: NodeJS.ErrnoException) => {
  if (error.code === 'EADDRINUSE') giveUp(`Port ${port} is taken. Set PORT to another one.`);
  giveUp(`The server can't listen on ${host}, port ${port}.`);
});
for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.on(signal, () => {
    app.close();
    process.exit(0);
  });
}
