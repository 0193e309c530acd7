import { readdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { transformFileSync } from '@babel/core';
import { expect, test } from 'vitest';

test('React Compiler skips none of the hooks that many screens use', () => {
  const folder = fileURLToPath(new URL('.', import.meta.url));
  const skipped: object[] = [];
  const logEvent = (file: string, event: { kind: string }) => {
    if (event.kind !== 'CompileSuccess') skipped.push({ file, ...event });
  };
  for (const name of readdirSync(folder).filter((each) => /^use\w+\.ts$/.test(each)))
    transformFileSync(folder + name, {
      configFile: false,
      parserOpts: { plugins: ['typescript'] },
      plugins: [['babel-plugin-react-compiler', { logger: { logEvent } }]],
    });
  expect(skipped).toEqual([]);
});
