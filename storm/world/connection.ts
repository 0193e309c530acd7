import type { Exchange, Server } from './server.ts';
import type { Time } from './time.ts';

/** What can happen to the next request of a phone. */
export type Trouble =
  | 'lost before the server'
  | 'answer lost'
  | 'never answered'
  | 'answered late'
  | 'delivered late'
  | 'refused for now'
  | 'answered by a login page';

export const TROUBLES: Trouble[] = [
  'lost before the server',
  'answer lost',
  'never answered',
  'answered late',
  'delivered late',
  'refused for now',
  'answered by a login page',
];

const ONE_WAY_MS = 20;
const LATE_MS = 3000;

type Listener = {
  /** Gets every request that reaches the server. */
  overhears: (exchange: Exchange) => void;
  /** Gets a line about each request that runs into a trouble. */
  notices: (phone: number, text: string) => void;
};

/** One phone's connection to the server. */
export class Connection {
  isOn = true;
  /** How long the server takes to answer anything. */
  delay = 0;
  /** Each affects one request. */
  troubles: Trouble[] = [];
  #lines = 0;
  /** While the server is silent, requests and answers wait for this. */
  #speech: Promise<void> | null = null;
  #speak = () => {};
  readonly #phone: number;
  readonly #server: Server;
  readonly #time: Time;
  readonly #listener: Listener;

  constructor(phone: number, server: Server, time: Time, listener: Listener) {
    this.#phone = phone;
    this.#server = server;
    this.#time = time;
    this.#listener = listener;
  }

  async send(path: string, init: RequestInit): Promise<Response> {
    const trouble = this.troubles.shift();
    if (trouble) this.#listener.notices(this.#phone, `${init.method ?? 'GET'} ${path} ${trouble}`);
    const { signal } = init;
    await this.#travel(trouble === 'delivered late' ? LATE_MS : ONE_WAY_MS + this.#phone, signal);
    if (trouble === 'lost before the server') throw broken();
    if (trouble === 'refused for now') return answer(503, '{"message":"Busy"}');
    if (trouble === 'answered by a login page') return answer(200, '<html>Sign in to this network</html>');
    await this.#travel(this.delay, signal);
    // The app only wants to know whether the server is there.
    if (init.method === 'HEAD') return answer(200, '');
    const exchange = await this.#server.take(this.#phone, path, init);
    this.#listener.overhears(exchange);
    if (trouble === 'never answered') return new Promise(() => {});
    await this.#travel(trouble === 'answered late' ? LATE_MS : ONE_WAY_MS);
    if (trouble === 'answer lost') throw broken();
    return answerOf(exchange);
  }

  /** Breaks off all requests in flight. Those that haven't reached the server yet never will. */
  cut() {
    this.#lines += 1;
  }

  /**
   * A silent server gets and sends nothing, but the connection to it stays. Later, all that has waited arrives.
   */
  setSilent(isSilent: boolean) {
    this.#speak();
    this.#speech = null;
    if (!isSilent) return;
    this.#speech = new Promise((resolve) => {
      this.#speak = resolve;
    });
  }

  /** Throws if the request was broken off meanwhile. A server that hasn't begun to carry it out never will. */
  async #travel(duration: number, signal?: AbortSignal | null): Promise<void> {
    const line = this.#lines;
    if (!this.isOn) throw broken();
    await this.#time.wait(duration);
    while (this.#speech) await this.#speech;
    if (signal?.aborted || !this.isOn || line !== this.#lines) throw broken();
  }
}

const broken = () => new TypeError('Network request failed');
const answerOf = ({ status, text, name }: Exchange) => answer(status, text, name);

/** The parts of a response that the app reads. */
const answer = (status: number, text: string, name: string | null = null) => {
  const headers = new Headers(name ? { ETag: name } : {});
  return { status, ok: status < 300, headers, text: async () => text } as Response;
};
