import { describe, type History } from './history/step.ts';
import { compareWithServer } from './judge/agree.ts';
import type { Problem } from './judge/journal.ts';
import { judge } from './judge/judge.ts';
import { live } from './world/live.ts';
import type { Phone } from './world/phone.ts';
import { comeToRest } from './world/rest.ts';
import { makeWorld, type Trace } from './world/world.ts';

type Options = { trace?: Trace; harm?: Phone['harm'] };

/** Plays a history to its end and returns the problems. The same history always ends the same. */
export async function play(history: History, { trace, harm }: Options = {}): Promise<Problem[]> {
  const world = makeWorld(history, trace);
  try {
    for (const [i, name] of history.people.entries()) {
      world.phones[i]!.signIn(world.people.find((person) => person.name === name)!).catch(() => {});
    }
    await world.time.pass(5000);
    // They find the sign-in of the first ones.
    for (const window of world.secondWindows) window.restart();
    if (world.secondWindows.length > 0) await world.time.pass(5000);
    for (const phone of world.windows) phone.harm = harm;
    for (const step of history.steps) {
      await world.time.pass(step.wait);
      world.tell?.(describe(step));
      live(world, step);
    }
    // Lets the last step begin.
    await world.time.pass(0);
    for (const phone of world.windows) phone.harm = undefined;
    await comeToRest(world);
    await compareWithServer(world);
    judge(world);
    return world.journal.problems;
  } finally {
    world.server.stop();
    for (const phone of world.windows) phone.stop();
  }
}
