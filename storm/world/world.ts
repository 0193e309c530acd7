/*
 * Builds one simulated run from a history: a server, the phones that connect to it and the records
 * of what happened. Server, connections, phones and watcher share a single clock. The order
 * matters: people's ids come from the started server, and the watcher must exist before the
 * connections and phones that take it.
 */
import { emailOf, PEOPLE, START } from '../history/start.ts';
import { type History, hasSecondWindow, SECOND_WINDOW } from '../history/step.ts';
import { Journal } from '../judge/journal.ts';
import { Sightings } from '../judge/sightings.ts';
import { watch } from '../judge/watch.ts';
import { Connection } from './connection.ts';
import { type Person, Phone } from './phone.ts';
import { Records } from './records.ts';
import { SecondWindow } from './second-window.ts';
import { startServer } from './server.ts';
import { Time } from './time.ts';

/** Prints what happens, for whoever looks for the cause of a failure. */
export type Trace = ((line: string) => void) | undefined;

export type World = ReturnType<typeof makeWorld>;

/** A server, some phones and the people who use them. */
export function makeWorld(history: History, trace?: Trace) {
  const { seed, people: users, browsers = [] } = history;
  const time = new Time();
  const server = startServer(time, START);
  const records = new Records(server);
  const people: Person[] = PEOPLE.map((name) => {
    // Each name in PEOPLE needs an id on the server, or undefined goes on to workspaceOf.
    const userId = server.ids.people[emailOf(name)]!;
    return { name, email: emailOf(name), userId, workspaceId: server.workspaceOf(userId) };
  });
  // Milliseconds into the day, padded to eight places because the largest value, 86399999, has
  // eight digits; 86400500 gives 500 after five spaces.
  const timeOfDay = () => String(time.now % 86_400_000).padStart(8);
  // Stays undefined without a trace. Runs of 99 or more x shrink to one, keeping lines readable.
  const tell = trace && ((text: string) => trace(`${timeOfDay()}  ${text.replace(/x{99,}/g, 'x…')}`));
  const journal = new Journal(tell);
  const sightings = new Sightings(records);
  const watcher = watch({ people, records, journal, sightings, time, tell });
  const phones = users.map(
    (_, i) =>
      new Phone(i, browsers.includes(i), new Connection(i, server, time, watcher), time, seed, watcher),
  );
  const secondWindows = phones
    .filter(({ number }) => hasSecondWindow(history, number))
    .map((first) => {
      const connection = new Connection(first.number + SECOND_WINDOW, server, time, watcher);
      return new SecondWindow(first, connection, time, seed, watcher);
    });
  const windows = [...phones, ...secondWindows];
  return { history, time, server, records, journal, sightings, people, phones, secondWindows, windows, tell };
}
