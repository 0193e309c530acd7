/** An event: listeners subscribe with `add`, and `emit` calls them. */
export function createListeners<Listener extends (...news: never[]) => void = () => void>() {
  const listeners = new Set<Listener>();
  return {
    /** Returns a function that unsubscribes. */
    add(listener: Listener): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    emit(...news: Parameters<Listener>): void {
      for (const listener of [...listeners]) listener(...news);
    },
  };
}
