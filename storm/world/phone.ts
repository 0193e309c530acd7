import type { AppData } from '../../src/data/app-data/index.ts';
import { chanceOf } from '../chance.ts';
import { PASSWORD } from '../history/start.ts';
import type { Connection } from './connection.ts';
import { type App, makeSurroundings, runApp } from './run-app.ts';
import { tagged } from './tags.ts';
import type { Time } from './time.ts';

/** Somebody with an account. */
export type Person = { name: string; email: string; userId: string; workspaceId: string };

const RESTING = { connected: false, reachable: false };
const WORKING = { connected: true, reachable: true };
const SLOW_CALL_MS = 7;

export type Watcher = {
  knows: (userId: string) => Person | null;
  /** Whatever the app offers to be drawn. */
  sees: (phone: Phone, data: AppData) => void;
  /** Whatever the app writes to its log. */
  notices: (phone: number, text: string) => void;
};

/** A phone with the real data core, and a person who looks at it. */
export class Phone {
  readonly number: number;
  readonly connection: Connection;
  app!: App;
  person: Person | null = null;
  /** What the screen with all records shows. */
  shown: AppData | null = null;
  /** The records whose screens are open, by the id that they were opened with. */
  readonly open = new Map<string, string>();
  isSlow = false;
  /** A fault that is planted while the app is closed. */
  harm?: (databases: App['device']['databases']) => void;
  readonly #surroundings;
  readonly #watcher: Watcher;
  #ids = 0;
  #door: Promise<void> = Promise.resolve();

  constructor(number: number, connection: Connection, time: Time, seed: number, watcher: Watcher) {
    this.number = number;
    this.connection = connection;
    this.#watcher = watcher;
    this.#surroundings = makeSurroundings(time, seed + number, (text) => watcher.notices(number, text));
    const chance = chanceOf(seed - number);
    this.#load();
    Object.assign(this.app.device, {
      random: chance,
      randomUuid: () => {
        this.#ids += 1;
        return tagged(this.#ids * 16 + number);
      },
      fetch: (url: string, init: RequestInit) =>
        connection.send(url.slice('http://server.test'.length), init),
      pause: async () => {
        if (this.isSlow) await time.wait(SLOW_CALL_MS);
      },
    });
    this.#begin();
  }

  /** Kills the app, whatever it is doing, and opens it again. */
  restart() {
    this.connection.cut();
    this.app.device.restart();
    this.harm?.(this.app.device.databases);
    this.#load();
    this.#begin();
  }

  #load() {
    this.app = runApp(this.#surroundings);
    this.#door = Promise.resolve();
    this.leave();
  }

  #begin() {
    const { app } = this;
    app.connectLoginRedirect(async (user) => {
      this.leave();
      await app.endRefusedSignIn(user);
    });
    app.subscribeAppDataCache((data) => this.show(data));
    app.startStartupPrefetch();
    app.startSyncEngine();
    this.signedInUserId().then((userId) => {
      if (!userId || app !== this.app) return;
      this.person ??= this.#watcher.knows(userId);
      return this.#openStoredData();
    }, ignore);
  }

  /** Whom the app takes for signed in; "" where it opens with the sign-in form. */
  async signedInUserId(): Promise<string> {
    const { app } = this;
    return (await app.getToken()) ? String((await app.getUser())?._id ?? '') : '';
  }

  async #openStoredData() {
    const data = await this.app.hydrateAppDataCache({}, { allowStale: true });
    if (data) this.show(data);
    this.refresh();
  }

  refresh(force = false) {
    const { app, person } = this;
    app.refreshAppData({ force }).then((data) => {
      if (data && person === this.person && app === this.app) this.show(data);
    }, ignore);
  }

  show(data: AppData) {
    if (!this.person) return;
    this.shown = data;
    this.#watcher.sees(this, data);
  }

  /** The person has put the phone away: whoever takes it next must see nothing of theirs. */
  leave() {
    this.person = null;
    this.shown = null;
    this.open.clear();
  }

  /** Nobody can sign in before the last one is signed out. */
  #inTurn(work: () => Promise<void>): Promise<void> {
    this.#door = this.#door.then(work, work);
    return this.#door;
  }

  signIn = (person: Person): Promise<void> => this.#inTurn(() => this.#enter(person));

  signOut = (): Promise<void> =>
    this.#inTurn(() => {
      this.leave();
      return this.app.signOut();
    });

  async #enter(person: Person) {
    const { app } = this;
    const answer = await app.api.login(person.email, PASSWORD);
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

  stop() {
    this.app.device.restart();
    for (const database of this.app.device.databases.values()) database.close();
  }

  /** The changes that the phone still keeps, whoever made them. */
  waiting(): { user_id: string; status: string; request_path: string; payload_json: string }[] {
    const [database] = this.app.device.databases.values();
    const rows = database?.prepare("SELECT * FROM offline_operations WHERE status <> 'completed'").all();
    return (rows ?? []) as ReturnType<Phone['waiting']>;
  }
}

const ignore = () => {};
