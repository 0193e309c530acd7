/**
 * What web views without updates lack, down to the one that Android 10 came with. The build translates only
 * the syntax for them. `main.ts` imports this first: the editor's library needs it too.
 */
function define(owner: object, methods: Record<string, (...values: never[]) => unknown>): void {
  for (const [name, value] of Object.entries(methods)) {
    // Not enumerable, or loops over the owner's keys would find it.
    if (!(name in owner)) Object.defineProperty(owner, name, { value, configurable: true, writable: true });
  }
}

define(Object, {
  hasOwn: (owner: object, name: PropertyKey) => Object.getOwnPropertyDescriptor(owner, name) !== undefined,
});
define(Array.prototype, {
  at(this: unknown[], place: number) {
    return this[place < 0 ? this.length + place : place];
  },
  findLast(this: unknown[], isWanted: (value: unknown) => boolean) {
    return [...this].reverse().find((value) => isWanted(value));
  },
});
define(String.prototype, {
  replaceAll(this: string, old: string, next: string) {
    return this.split(old).join(next);
  },
});
define(Element.prototype, {
  replaceChildren(this: Element, ...children: Node[]) {
    this.textContent = '';
    this.append(...children);
  },
});
