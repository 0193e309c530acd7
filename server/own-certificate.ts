import { randomBytes, X509Certificate } from 'node:crypto';
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { isIP } from 'node:net';
import { join } from 'node:path';
import { createSecureContext } from 'node:tls';

const DAY_MS = 24 * 60 * 60_000;
/** Apple's devices refuse what lasts for more than 825 days. */
const LIFE_MS = 800 * DAY_MS;
const LEAST_LEFT_MS = 30 * DAY_MS;

/**
 * The certificate and its key, as one text. It is kept, even when the computer's address changes: each new one makes
 * all browsers warn again.
 */
export async function ownCertificate(dataDir: string, names: string[]): Promise<string> {
  const file = join(dataDir, 'certificate.pem');
  try {
    const kept = readFileSync(file, 'utf8');
    if (isUsable(kept)) return kept;
  } catch {
    // Missing or broken: a new one takes its place.
  }
  const pem = await makeCertificate(names);
  rmSync(file, { force: true });
  writeFileSync(file, pem, { mode: 0o600 });
  return pem;
}

function isUsable(pem: string): boolean {
  // Throws if the key is another one's.
  createSecureContext({ cert: pem, key: pem });
  return Date.parse(new X509Certificate(pem).validTo) - Date.now() > LEAST_LEFT_MS;
}

export async function makeCertificate(names: string[]): Promise<string> {
  const { md, pki } = (await import('node-forge')).default;
  const { publicKey, privateKey } = pki.rsa.generateKeyPair(2048);
  const certificate = pki.createCertificate();
  certificate.publicKey = publicKey;
  certificate.serialNumber = `01${randomBytes(8).toString('hex')}`;
  // The other device's clock may be late.
  certificate.validity.notBefore = new Date(Date.now() - DAY_MS);
  certificate.validity.notAfter = new Date(Date.now() + LIFE_MS);
  const subject = [{ name: 'commonName', value: 'TenvoLis' }];
  certificate.setSubject(subject);
  certificate.setIssuer(subject);
  const altNames = names.map((name) => (isIP(name) ? { type: 7, ip: name } : { type: 2, value: name }));
  certificate.setExtensions([
    { name: 'extKeyUsage', serverAuth: true },
    { name: 'subjectAltName', altNames },
  ]);
  certificate.sign(privateKey, md.sha256.create());
  return pki.certificateToPem(certificate) + pki.privateKeyToPem(privateKey);
}
