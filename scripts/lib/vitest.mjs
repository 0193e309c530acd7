import { inRoot, runTool } from './run.mjs';

// No test may take that long. On a slow machine all of them together may take an hour.
const MOST_SILENT_MINUTES = 6;

/** Runs tests and counts them, so that the end of a long run can name each that failed. */
export async function vitest(name, config, env, mostSilentMs = MOST_SILENT_MINUTES * 60_000) {
  let passed = 0;
  const failures = [];
  const goingOn = new Map();
  const hanging = new AbortController();
  const silence = setTimeout(() => hanging.abort(), mostSilentMs);
  const onMessage = ({ file, test, state }) => {
    silence.refresh();
    if (state === 'passed') passed += 1;
    if (state === 'failed') failures.push(`${name}: ${test}`);
    if (state === 'over') goingOn.delete(file);
    else goingOn.set(file, state === 'begun' ? `${file}, ${test}` : file);
  };
  const reporters = ['--reporter=default', `--reporter=${inRoot('scripts/lib/progress.mjs')}`];
  const { code, output } = await runTool('vitest/vitest.mjs', ['run', '--config', config, ...reporters], {
    env,
    signal: hanging.signal,
    onMessage,
  });
  clearTimeout(silence);
  if (hanging.signal.aborted) {
    failures.push(...[...goingOn.values()].map((what) => `${name}: never came to an end: ${what}`));
  }
  // A file that can't be read, or an error between tests, fails the run without failing a test.
  if (code !== 0 && failures.length === 0) failures.push(`${name}: see the errors above`);
  return { code, output, passed, failures };
}
