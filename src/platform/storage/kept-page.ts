/**
 * Firefox and Safari keep a page that was left for the "Back" button. Its worker would keep the database's
 * files locked, so it ends with the visit, and a page that comes back starts anew.
 */
const workers: Worker[] = [];

/** `expo-sqlite` doesn't hand out its worker. */
globalThis.Worker = class extends Worker {
  constructor(...options: ConstructorParameters<typeof Worker>) {
    super(...options);
    workers.push(this);
  }
};

window.addEventListener('pagehide', ({ persisted }) => {
  if (persisted) for (const worker of workers) worker.terminate();
});

window.addEventListener('pageshow', ({ persisted }) => {
  if (persisted) window.location.reload();
});
