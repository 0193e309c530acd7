import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { NativeObject } from './expo-base.ts';
import type { Network } from './fetch.ts';

const builtIn = fileURLToPath(new URL('../../dist/phone/assets/', import.meta.url));

/** The phone's files, by address; they are gone with the app. */
export function createFiles() {
  const files = new Map<string, Buffer>();
  const read = (address: string): Buffer => {
    const content = files.get(address);
    if (!content) throw new Error(`No file ${address}`);
    return content;
  };

  class Place extends NativeObject {
    readonly uri: string;
    constructor(uri: string) {
      super();
      if (!uri.includes('://')) throw new Error(`URI is not absolute: ${uri}`);
      this.uri = uri;
    }
    validatePath() {}
    create() {}
    delete() {
      files.delete(this.uri);
    }
    get exists() {
      return files.has(this.uri);
    }
  }

  class NativeFolder extends Place {
    listAsRecords() {
      const inside = [...files.keys()].filter((address) => address.startsWith(this.uri));
      return inside.map((uri) => ({ uri, isDirectory: false }));
    }
    get exists() {
      return this.listAsRecords().length > 0;
    }
  }

  class NativeFile extends Place {
    get size() {
      return files.get(this.uri)?.length ?? 0;
    }
    /** All files are new. */
    get lastModified() {
      return Date.now();
    }
    async write(content: string, { encoding = 'utf8' }: { encoding?: BufferEncoding } = {}) {
      files.set(this.uri, Buffer.from(content, encoding));
    }
    async base64() {
      return read(this.uri).toString('base64');
    }
  }

  return {
    read,
    write: (address: string, content: string) => void files.set(address, Buffer.from(content)),
    module: {
      cacheDirectory: 'file:///cache/',
      documentDirectory: 'file:///documents/',
      FileSystemDirectory: NativeFolder,
      FileSystemFile: NativeFile,
    },
    download:
      (network: Network) =>
      async (url: string, { uri }: { uri: string }, { headers }: { headers?: Record<string, string> }) => {
        const answer = await network(new Request(url, { headers }));
        if (!answer.ok) throw new Error(`Response has status ${answer.status}`);
        files.set(uri, Buffer.from(await answer.arrayBuffer()));
        return uri;
      },
    /** Copies a file that came with the app to the cache: on a phone, it can't be read where it is. */
    async takeOut(_name: string, hash: string, type: string): Promise<string> {
      const copy = `file:///cache/${hash}.${type}`;
      files.set(copy, readFileSync(`${builtIn}${hash}`));
      return copy;
    },
  };
}
