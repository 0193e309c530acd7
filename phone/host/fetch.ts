import { NativeObject } from './expo-base.ts';

type Init = { method: string; headers: [string, string][] };
export type Network = (request: Request) => Response | Promise<Response>;

/** The phone's side of `fetch`: `network` gives the answers. */
export function fetchModule(network: Network) {
  class NativeResponse extends NativeObject {
    answer: Response | undefined;
    get status() {
      return this.answer?.status ?? -1;
    }
    get statusText() {
      return this.answer?.statusText ?? '';
    }
    get url() {
      return this.answer?.url ?? '';
    }
    get redirected() {
      return false;
    }
    get _rawHeaders() {
      return [...(this.answer?.headers ?? [])];
    }
    async text() {
      return this.answer?.text();
    }
    async arrayBuffer() {
      return this.answer?.arrayBuffer();
    }
    /** The whole body at once, as for an answer that has come in full already. */
    async startStreaming() {
      return this.answer?.bytes();
    }
    cancelStreaming() {}
  }

  class NativeRequest extends NativeObject {
    readonly response: NativeResponse;
    constructor(response: NativeResponse) {
      super();
      this.response = response;
    }
    async start(url: string, { method, headers }: Init, body: Uint8Array<ArrayBuffer> | null) {
      this.response.answer = await network(new Request(url, { method, headers, body }));
    }
    cancel() {}
  }
  return { NativeRequest, NativeResponse };
}
