/*
 * Replays one seed with a trace, if wanted with only the steps whose numbers are listed.
 */
import { generate } from './history/generate.ts';
import { play } from './play.ts';
const h = generate(Number(process.argv[2]));
const keep = process.argv[3]?.split(',').map(Number);
// A dropped step leaves its wait to the next one kept: waits of 100, 200 and 300 without the
// middle step become 100 and 500.
if (keep) { let t = 0; h.steps = h.steps.flatMap((s) => { t += s.wait; if (!keep.includes(s.number)) return []; const w = t; t = 0; return [{ ...s, wait: w }]; }); }
await play(h, { trace: (l) => console.log(l.slice(0, 300)) });
