const STORE = 'files';

let opening: Promise<IDBDatabase> | undefined;

function open(): Promise<IDBDatabase> {
  opening ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('kept-files', 1);
    request.onupgradeneeded = () => request.result.createObjectStore(STORE);
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  }).catch((error) => {
    opening = undefined;
    throw error;
  });
  return opening;
}

async function run<T>(mode: IDBTransactionMode, work: (files: IDBObjectStore) => IDBRequest<T>): Promise<T> {
  const transaction = (await open()).transaction(STORE, mode);
  return new Promise((resolve, reject) => {
    const request = work(transaction.objectStore(STORE));
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  });
}

/** Kept in IndexedDB, which holds far more than `localStorage`. */
export const keptFiles = {
  write: async (name: string, base64: string): Promise<void> =>
    void (await run('readwrite', (files) => files.put(base64, name))),
  async read(name: string): Promise<string> {
    const content = await run<string | undefined>('readonly', (files) => files.get(name));
    if (content === undefined) throw new Error(`No file ${name}`);
    return content;
  },
  delete: async (...names: string[]): Promise<void> => {
    for (const name of names) await run('readwrite', (files) => files.delete(name));
  },
};
