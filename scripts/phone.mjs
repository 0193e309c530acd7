import { ensureInstalled } from './lib/install.mjs';
import { tryOnPhone } from './lib/phone.mjs';
import { stopOnFailure } from './lib/run.mjs';

async function phone() {
  await ensureInstalled();
  const { code, output } = await tryOnPhone();
  console.log(output);
  process.exit(code);
}

phone().catch(stopOnFailure);
