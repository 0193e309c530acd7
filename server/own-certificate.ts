import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { generate } from 'selfsigned';

const YEARS = 10;

/** Made once for each data folder, so that another device's browser warns of it only once. */
export async function ownCertificate(dataDir: string): Promise<{ key: string; cert: string }> {
  const file = join(dataDir, 'certificate.json');
  if (!existsSync(file)) {
    const notAfterDate = new Date(Date.now() + YEARS * 365 * 24 * 60 * 60_000);
    const name = [{ name: 'commonName', value: 'TenvoLis' }];
    const { private: key, cert } = await generate(name, { notAfterDate });
    writeFileSync(file, JSON.stringify({ key, cert }), { mode: 0o600 });
  }
  return JSON.parse(readFileSync(file, 'utf8'));
}
