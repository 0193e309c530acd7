type Listener = (...values: unknown[]) => void;

/** What every module and object of the phone's own side can do: report events. */
export class NativeEmitter {
  readonly listeners = new Map<string, Set<Listener>>();

  addListener(event: string, listener: Listener) {
    const listeners = this.listeners.get(event) ?? new Set();
    this.listeners.set(event, listeners.add(listener));
    return { remove: () => void listeners.delete(listener) };
  }
  removeListener(event: string, listener: Listener) {
    this.listeners.get(event)?.delete(listener);
  }
  removeAllListeners(event: string) {
    this.listeners.delete(event);
  }
  emit(event: string, ...values: unknown[]) {
    for (const listener of [...(this.listeners.get(event) ?? [])]) listener(...values);
  }
  listenerCount(event: string) {
    return this.listeners.get(event)?.size ?? 0;
  }
}

export class NativeObject extends NativeEmitter {
  release() {}
}
