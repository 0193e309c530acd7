import { existsSync, readFileSync, rmSync } from 'node:fs';
import { inRoot, runTool } from './run.mjs';

// If everything hangs, waiting for each test to time out would take for ever.
const MOST_MINUTES = 30;

/** Runs tests and counts them, so that the end of a long run can name each that failed. */
export async function vitest(name, config, env) {
  const report = inRoot('dist', `${name.replace(' ', '-')}.json`);
  rmSync(report, { force: true });
  const args = [
    'run',
    '--config',
    config,
    '--reporter=default',
    '--reporter=json',
    `--outputFile.json=${report}`,
  ];
  const { code, output } = await runTool('vitest/vitest.mjs', args, {
    env,
    timeout: MOST_MINUTES * 60_000,
  });
  const files = existsSync(report) ? JSON.parse(readFileSync(report, 'utf8')).testResults : [];
  const tests = files.flatMap((file) => file.assertionResults);
  const failures = tests
    .filter((test) => test.status === 'failed')
    .map((test) => `${name}: ${test.fullName}`);
  // A file that can't be read, or an error between tests, fails the run without failing a test.
  if (code !== 0 && failures.length === 0) failures.push(`${name}: see the errors above`);
  return { code, output, passed: tests.filter((test) => test.status === 'passed').length, failures };
}
