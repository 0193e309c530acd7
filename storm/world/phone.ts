import type { AppData } from '../../src/data/app-data/index.ts';
import { Desk } from '../editors/desk.ts';
import { MessageField } from '../editors/message-field.ts';
import { PASSWORD } from '../history/start.ts';
import { deviceOf } from '../history/step.ts';
import type { Change } from '../judge/journal.ts';
import { randomOf } from '../random.ts';
import type { Connection } from './connection.ts';
import { type App, makeSurroundings, runApp } from './run-app.ts';
import { tagged } from './tags.ts';
import type { Time } from './time.ts';
import { Timers } from './timers.ts';

/** Somebody with an account. */
export type Person = { name: string; email: string; userId: string; workspaceId: string };

const RESTING = { connected: false, reachable: false };
const WORKING = { connected: true, reachable: true };
const SLOW_CALL_MS = 7;
/** In a browser, another thread carries out the calls of the database. */
const BROWSER_CALL_MS = 1;
const LEADS_MS = [0, 0, 90_000, -90_000];

/** Long enough for a phone to store everything after the app was put away. */
const TIME_TO_STORE_MS = 3000;

type Shown = Record<string, unknown> & { _id: string };

/** What one screen draws. */
export type View = {
  records: Shown[];
  /** When the server was asked for these records. */
  readAt: number;
  /** `everybody`: all that the user may see; `company`: all of the company; `nobody`: only some records. */
  covers: 'everybody' | 'company' | 'nobody';
};

/** What `judge/watch.ts` offers to the phones, which report to it all that they show. */
export type Watcher = {
  knows: (userId: string) => Person | null;
  nameOf: (recordId: string) => string;
  nameId: (recordId: string, name: string) => void;
  sees: (phone: Phone, view: View) => void;
  /** Gets every line that the app logs. */
  notices: (phone: number, text: string) => void;
};

/**
 * A phone with the real data core, and a person who looks at it. It may also be a browser: that ends its page at any
 * moment, and no request and no transaction gets through any more. Only small texts are still stored, of a page that
 * crashes only those of what was done before.
 */
export class Phone {
  readonly number: number;
  readonly connection: Connection;
  app!: App;
  person: Person | null = null;
  /** What the screen with all records shows. */
  shown: AppData | null = null;
  /** The ids of records made on this phone, by name. Their screens keep the first id, even a local one. */
  readonly open = new Map<string, string>();
  /** Each record as it was last drawn. Its page goes on showing this after the record has left the lists. */
  readonly drawn = new Map<string, Shown>();
  /** What the person has typed. An editor keeps it until the save is answered and the record drawn again. */
  typed: Change[] = [];
  desk!: Desk;
  readonly message = new MessageField();
  /** What was done outside of editors in this run, can wait for a connection, and wasn't answered yet. */
  readonly unanswered = new Set<Change>();
  readonly isBrowser: boolean;
  isSlow = false;
  /** The person is choosing between two versions of a record. The page behind may still show the other one. */
  isChoosing = false;
  /** Damages the stored data at each restart, to test whether the storm notices. */
  harm?: (device: App['device']) => void;
  readonly #surroundings;
  readonly #watcher: Watcher;
  readonly #time: Time;
  readonly #timers: Timers;
  /** How far the phone's clock runs ahead. */
  readonly #lead: number;
  #ids = 0;
  #door: Promise<void> = Promise.resolve();

  constructor(
    number: number,
    isBrowser: boolean,
    connection: Connection,
    time: Time,
    seed: number,
    watcher: Watcher,
  ) {
    this.number = number;
    this.isBrowser = isBrowser;
    this.connection = connection;
    this.#watcher = watcher;
    this.#time = time;
    this.#timers = new Timers(time);
    this.#lead = LEADS_MS[(seed + deviceOf(number)) % LEADS_MS.length]!;
    this.#surroundings = makeSurroundings(time, this.#timers, this.#lead, seed + number, (text) =>
      watcher.notices(number, text),
    );
    const random = randomOf(seed - number);
    this.#load();
    Object.assign(this.app.device, {
      random,
      randomUuid: () => {
        this.#ids += 1;
        return tagged(this.#ids, number);
      },
      fetch: (url: string, init: RequestInit) =>
        connection.send(url.slice('http://server.test'.length), init),
      pause: async () => {
        const duration = this.isSlow ? SLOW_CALL_MS : isBrowser ? BROWSER_CALL_MS : 0;
        if (duration) await time.wait(duration);
      },
      storesTextsAtOnce: isBrowser,
      hasSecureStore: !isBrowser,
    });
    this.#begin();
  }

  /** Kills the app, whatever it is doing, and opens it again. */
  restart() {
    this.connection.cut();
    const isStored = this.desk.end(this.#time.now);
    this.message.end(this.#time.now, isStored);
    // A browser has kept each of them for the next start.
    if (this.isBrowser && isStored) {
      for (const change of this.unanswered)
        Object.assign(change, { fate: 'done', answeredAt: this.#time.now });
    }
    this.unanswered.clear();
    this.app.device.restart();
    this.#timers.setAsleep(false);
    this.harm?.(this.app.device);
    this.#load();
    this.#begin();
  }

  /** Ends the page and opens it again. If it crashes, it isn't told of its end. */
  async endPage(isTold: boolean) {
    if (isTold) this.desk.putAway(this.#time.now);
    else this.desk.vanish(this.#time.now);
    this.app.device.endPage(isTold);
    // No time passes, but what can be done at once is done.
    await this.#time.wait(0);
    this.restart();
  }

  #load() {
    this.app = runApp(this.#surroundings);
    this.desk = new Desk(this.#watcher.nameId, this.isBrowser ? 0 : TIME_TO_STORE_MS);
    this.#door = Promise.resolve();
    this.isChoosing = false;
    this.leave();
  }

  #begin() {
    const { app } = this;
    app.connectLoginRedirect(async (user) => {
      this.leave();
      await app.endRefusedSignIn(user);
      // The sign-in form takes the place of the open screen only now.
      if (app === this.app) this.desk.leave();
    });
    app.subscribeAppDataCache((data, filter) => this.#show(data, filter));
    app.startStartupPrefetch();
    app.startSyncEngine();
    this.signedInUserId().then((userId) => {
      if (!userId || app !== this.app) return;
      this.person ??= this.#watcher.knows(userId);
      return this.#openStoredData();
    }, ignore);
  }

  /** The id of the signed-in user; "" if the app opens with the sign-in form. */
  async signedInUserId(): Promise<string> {
    const { app } = this;
    return (await app.getToken()) ? String((await app.getUser())?._id ?? '') : '';
  }

  async #openStoredData() {
    const data = await this.app.hydrateAppDataCache({}, { allowStale: true });
    if (data) this.#show(data);
    this.refresh();
  }

  /** Opens the screen with all records, or with those of one workspace. */
  async refresh(force = false, workspaceId?: string) {
    const filter = { workspaceId };
    const isOpen = this.#closing();
    const data = await this.app.refreshAppData({ force, filter }).catch(() => null);
    if (data && isOpen()) this.#show(data, filter);
  }

  /** Opens the screens that load lists of their own. */
  async readLists() {
    const { api } = this.app;
    const readAt = this.#time.now;
    const isOpen = this.#closing();
    const tasks = (this.shown?.projects ?? []).map(({ _id }) => api.getTasks(_id));
    const lists: Promise<Shown[]>[] = [
      api.getProjects(),
      api.getNotes(),
      api.getArchivedChecklists(),
      ...tasks,
    ];
    await Promise.all(
      lists.map(async (list) => {
        const records = await list.catch(() => []);
        if (isOpen()) this.#watcher.sees(this, { records, readAt, covers: 'nobody' });
      }),
    );
  }

  /** Returns a function that tells whether the same person still uses the same run of the app. */
  #closing(): () => boolean {
    const { app, person } = this;
    return () => person !== null && person === this.person && app === this.app;
  }

  #show(data: AppData, { workspaceId }: { workspaceId?: string | null } = {}) {
    if (!this.person) return;
    this.desk.takeStock(this.#time.now);
    const records = recordsOf(data);
    if (!workspaceId) {
      this.shown = data;
      for (const record of records) this.drawn.set(record._id, record);
      const drawn = new Set(records.map(({ _id }) => this.#watcher.nameOf(_id)));
      this.typed = this.typed.filter(
        ({ answeredAt, error, record }) => !(answeredAt && drawn.has(record)) && !error,
      );
    }
    const readAt = (data._syncedAt ?? 0) - this.#lead;
    this.#watcher.sees(this, {
      records,
      readAt,
      covers: workspaceId ? 'company' : 'everybody',
    });
  }

  /** Forgets the person: whoever uses the phone next must see nothing of theirs. */
  leave() {
    this.person = null;
    this.shown = null;
    this.open.clear();
    this.drawn.clear();
    this.typed = [];
  }

  /** Sign-ins and sign-outs run one after another: nobody can sign in while a sign-out is still running. */
  #inTurn(work: () => Promise<void>): Promise<void> {
    this.#door = this.#door.then(work, work);
    return this.#door;
  }

  signIn = (person: Person): Promise<void> => this.#inTurn(() => this.#enter(person));

  signOut = (): Promise<void> =>
    this.#inTurn(() => {
      this.desk.leave();
      this.leave();
      return this.app.signOut();
    });

  async #enter(person: Person) {
    const { app } = this;
    const answer = await app.api.login(person.email, PASSWORD);
    if (app === this.app) this.desk.leave();
    this.leave();
    await app.enterSession(answer);
    if (app !== this.app) return;
    this.person = person;
    this.refresh();
  }

  setConnection(isOn: boolean) {
    this.connection.isOn = isOn;
    this.app.device.setNetwork(isOn ? WORKING : RESTING);
  }

  /** Puts the app in the background. There a phone that sleeps runs no timers; a browser runs them all. */
  putAway(isAsleep: boolean) {
    this.desk.putAway(this.#time.now);
    this.app.device.setAppState('background');
    this.#timers.setAsleep(isAsleep && !this.isBrowser);
  }

  takeUp() {
    this.desk.takeUp();
    this.#timers.setAsleep(false);
    this.app.device.setAppState('active');
  }

  stop() {
    this.app.device.restart();
    for (const database of this.app.device.databases.values()) database.close();
  }

  /** The changes that are still in the phone's queue, or kept for the next time their writer signs in. */
  waiting(): { user_id: string }[] {
    const { databases, keyValues } = this.app.device;
    const [database] = databases.values();
    const queued = database?.prepare("SELECT * FROM offline_operations WHERE status <> 'completed'").all();
    const kept = [...keyValues].flatMap(([name, entry]) =>
      name.includes('cut-off') && entry ? [JSON.parse(entry)] : [],
    );
    return [
      ...((queued ?? []) as ReturnType<Phone['waiting']>),
      ...kept.map((entry) => ({ ...entry, user_id: entry.userId })),
    ];
  }
}

const ignore = () => {};

export function recordsOf(data: AppData): Shown[] {
  const { projects, archivedProjects, trashProjects, notes, archivedNotes, trashNotes } = data;
  const { checklists, archivedChecklists, trashChecklists, tasksByProject } = data;
  const lists = [projects, archivedProjects, trashProjects, notes, archivedNotes, trashNotes, checklists];
  return [...lists, archivedChecklists, trashChecklists, ...Object.values(tasksByProject)].flat();
}
