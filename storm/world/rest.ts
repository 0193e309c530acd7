import type { Phone } from './phone.ts';
import { settle } from './settle.ts';
import type { World } from './world.ts';

const MINUTE = 60_000;
const ROUNDS = 30;
/** Longer than the app ever waits before it sends a change again. */
const LONG = 12 * MINUTE;

/** Restores all connections, resolves all conflicts and sends all pending changes. */
export async function comeToRest(world: World): Promise<void> {
  const { time, phones, secondWindows, windows, journal } = world;
  for (const phone of windows) {
    phone.connection.troubles = [];
    phone.connection.delay = 0;
    phone.connection.setSilent(false);
    phone.isSlow = false;
    phone.app.device.refusesWrite = null;
    phone.setConnection(true);
    phone.takeUp();
    phone.desk.leave();
  }
  await time.pass(MINUTE);
  for (const window of secondWindows) {
    window.desk.expectAll(time.now);
    window.close();
  }
  // One `sendAll` for each phone is enough: what other phones send later gives it nothing new to send.
  for (const phone of phones) await sendAll(world, phone);
  for (const phone of phones) {
    phone.desk.expectAll(time.now);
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
    // If the server has ended the session, the app notices it by this refresh.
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
