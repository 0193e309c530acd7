import type { Phone } from './phone.ts';
import { settle } from './settle.ts';
import type { World } from './world.ts';

const MINUTE = 60_000;
const ROUNDS = 30;
/** Longer than the longest time between two tries. */
const LONG = 12 * MINUTE;

/** Restores all connections, resolves all conflicts and sends all pending changes. */
export async function comeToRest(world: World): Promise<void> {
  const { time, phones, journal } = world;
  for (const phone of phones) {
    phone.connection.troubles = [];
    phone.isSlow = false;
    phone.app.device.refusesWrite = null;
    phone.setConnection(true);
    phone.app.device.setAppState('active');
  }
  await time.pass(MINUTE);
  for (const phone of phones) await sendAll(world, phone);
  // One round is enough: what other phones send later gives a phone nothing new to send.
  for (const phone of phones) {
    for (const row of phone.waiting()) {
      journal.report('never sent', `Phone ${phone.number} still keeps ${JSON.stringify(row)}`);
    }
  }
}

async function sendAll(world: World, phone: Phone): Promise<void> {
  const { time, people } = world;
  let step = 1_000_000 * (phone.number + 1);
  for (let round = 0; round < ROUNDS; round += 1) {
    const [owed] = phone.waiting();
    if (!owed) return;
    // A refresh shows whether the server has ended the session.
    if (phone.person) phone.refresh(true);
    await time.pass(MINUTE);
    const owner = people.find(({ userId }) => userId === owed.user_id)!;
    if ((await phone.signedInUserId()) !== owner.userId) {
      phone.signIn(owner).catch((error) => world.tell?.(`sign-in failed: ${error}`));
      await time.pass(MINUTE);
    }
    step += 1;
    const settling = settle(world, phone, step, (world.history.seed + round * 31) % 1000);
    await time.pass(LONG);
    await settling;
  }
}
