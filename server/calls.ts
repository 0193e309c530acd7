import { createHash } from 'node:crypto';
import { setImmediate } from 'node:timers/promises';
import type { Context, Hono } from 'hono';
import { partsOf } from './answer-parts.ts';
import type { Body } from './body.ts';
import { earlierAnswer } from './earlier-answer.ts';
import type { Env } from './env.ts';
import { readBody } from './read-body.ts';
import { Refusal } from './refusals.ts';
import { rememberAnswer } from './repeats.ts';
import { Viewer } from './rules/viewer.ts';
import type { SignIn, User } from './store/types.ts';
import { signInOf } from './tokens.ts';

export interface OpenCall {
  env: Env;
  body: Body;
  query: Record<string, string | undefined>;
  params: Record<string, string>;
  authorization: string | undefined;
}

export interface Call extends OpenCall {
  signIn: SignIn;
  user: User;
  viewer: Viewer;
}

type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
type Answer = object | null;
export type Handler = (call: Call) => Answer;

const jsonType = { 'Content-Type': 'application/json; charset=utf-8' };
const neverChanges = '"1"';
/** A person's `lastSeenAt` is updated at most this often. */
const seenMinutes = 5;
/** In milliseconds: for so long, `postInParts` lets others wait. */
const longestPart = 50;

/** Registers the calls. Each one runs as a single transaction, from the sign-in check to the answer. */
export class Api {
  readonly #app: Hono;
  readonly #env: Env;

  constructor(app: Hono, env: Env) {
    this.#app = app;
    this.#env = env;
  }

  post = (path: string, handle: Handler) => this.on('POST', path, handle);
  put = (path: string, handle: Handler) => this.on('PUT', path, handle);
  patch = (path: string, handle: Handler) => this.on('PATCH', path, handle);
  delete = (path: string, handle: Handler) => this.on('DELETE', path, handle);

  /** With `keyInBody`, a request without the `Idempotency-Key` header can carry its key in the body. */
  on(method: Method, path: string, handle: Handler, { keyInBody = false } = {}) {
    this.#register(method, path, (open, header) => {
      const call = this.#signedIn(open);
      const { env, user, body } = call;
      const key = header || (keyInBody && body.text('clientOperationId'));
      if (!key) return JSON.stringify(handle(call));
      return earlierAnswer(call, key) ?? rememberAnswer(env, user.id, key, handle(call));
    });
  }

  /**
   * A call that may take long: others are served in between. `handle` yields wherever the work done so far can be
   * stored. That stays stored, even if the rest fails.
   */
  postInParts(path: string, handle: (call: Call) => Generator<undefined, Answer>) {
    const underWay = new Map<string, Promise<unknown>>();
    this.#app.post(path, async (c) => {
      const text = await c.req.text();
      const key = c.req.header('Idempotency-Key') ?? '';
      // A repetition waits for the answer that it repeats.
      while (key && underWay.has(key)) await underWay.get(key);
      const steps = this.#steps(c, text, key, handle);
      const answer = this.#inParts(c, steps).finally(() => underWay.delete(key));
      const end = answer.catch(() => {});
      if (key) underWay.set(key, end);
      return answer;
    });
  }

  *#steps(c: Context, text: string, key: string, handle: (call: Call) => Generator<undefined, Answer>) {
    const call = this.#signedIn(this.#read(c, text));
    if (!key) return JSON.stringify(yield* handle(call));
    return earlierAnswer(call, key) ?? rememberAnswer(this.#env, call.user.id, key, yield* handle(call));
  }

  async #inParts(c: Context, steps: Generator<undefined, string>): Promise<Response> {
    const part = () => {
      const end = performance.now() + longestPart;
      while (performance.now() < end) {
        const { done, value } = steps.next();
        if (done) return c.body(value, 200, jsonType);
      }
      return null;
    };
    let answer = answerWith(c, this.#env, part);
    while (!answer) {
      await setImmediate();
      answer = answerWith(c, this.#env, part);
    }
    return answer;
  }

  /** With `isNamed`, the answer has an ETag: an app that still has this answer gets only a 304. */
  get(path: string, handle: Handler, { isNamed = false } = {}) {
    this.#app.get(path, async (c) => {
      const result = answerWith(c, this.#env, () => ({ answer: handle(this.#signedIn(this.#read(c, ''))) }));
      if (!('answer' in result)) return result;
      const parts: Uint8Array<ArrayBuffer>[] = [];
      const hash = createHash('sha1');
      for await (const part of partsOf(result.answer)) {
        parts.push(part);
        if (isNamed) hash.update(part);
      }
      const name = `W/"${hash.digest('base64url')}"`;
      if (isNamed) c.header('ETag', name);
      if (isNamed && c.req.header('If-None-Match') === name) return c.body(null, 304);
      const [first] = parts;
      if (first && parts.length === 1) return c.body(first, 200, jsonType);
      const start = (stream: ReadableStreamDefaultController) => {
        for (const part of parts) stream.enqueue(part);
        stream.close();
      };
      return c.body(new ReadableStream({ start }), 200, jsonType);
    });
  }

  /** A call that is answered with a file. What an address gives never changes, so browsers may keep it. */
  bytes(path: string, handle: (call: Call) => { type: string; bytes: Uint8Array<ArrayBuffer> }) {
    this.#app.get(path, (c) =>
      answerWith(c, this.#env, () => {
        const { type, bytes } = handle(this.#signedIn(this.#read(c, '')));
        // What somebody uploaded must never run as a page of this server.
        c.header('X-Content-Type-Options', 'nosniff');
        c.header('Content-Security-Policy', 'sandbox');
        // With another token, or none, a browser has to ask again before it shows what it has.
        c.header('Vary', 'Authorization');
        c.header('Cache-Control', 'private, max-age=31536000');
        c.header('ETag', neverChanges);
        if (c.req.header('If-None-Match') === neverChanges) return c.body(null, 304);
        return c.body(bytes, 200, { 'Content-Type': type });
      }),
    );
  }

  /** A call that needs no sign-in. */
  open(method: Method, path: string, handle: (call: OpenCall) => Answer) {
    this.#register(method, path, (call) => JSON.stringify(handle(call)));
  }

  #signedIn(call: OpenCall): Call {
    const { env, authorization } = call;
    const signIn = signInOf(env, authorization);
    let user = env.data.users.get(signIn.userId) as User;
    const isNews = !user.lastSeenAt || env.now() - Date.parse(user.lastSeenAt) > seenMinutes * 60_000;
    if (isNews) user = env.data.users.put({ ...user, lastSeenAt: new Date(env.now()).toISOString() });
    return { ...call, signIn, user, viewer: new Viewer(env.data, user.id) };
  }

  #read(c: Context, text: string): OpenCall {
    return {
      env: this.#env,
      body: readBody(text),
      query: c.req.query(),
      params: c.req.param() as Record<string, string>,
      authorization: c.req.header('Authorization'),
    };
  }

  #register(method: Method, path: string, work: (call: OpenCall, key: string | undefined) => string) {
    this.#app.on(method, path, async (c) => {
      const text = method === 'GET' ? '' : await c.req.text();
      const key = method === 'GET' ? undefined : c.req.header('Idempotency-Key');
      return answerWith(c, this.#env, () => {
        const answer = work(this.#read(c, text), key);
        return c.body(answer, 200, jsonType);
      });
    });
  }
}

function answerWith<R>(c: Context, env: Env, work: () => R): R | Response {
  try {
    return env.data.store.change(() => {
      try {
        return work();
      } catch (error) {
        if (error instanceof Refusal && error.keepsChanges) return refusalAnswer(c, error);
        throw error;
      }
    });
  } catch (error) {
    if (error instanceof Refusal) return refusalAnswer(c, error);
    throw error;
  }
}

export function refusalAnswer(c: Context, refusal: Refusal): Response {
  const seconds = refusal.extra.retryAfterSeconds;
  if (seconds !== undefined) c.header('Retry-After', String(seconds));
  return c.json(refusal.body, refusal.status);
}
