import type { Phone } from '../world/phone.ts';
import type { World } from '../world/world.ts';

/** Long enough for the app to store what was typed. */
const TIME_TO_STORE_MS = 3000;

type Typed = { text?: string; at: number };

const NOTHING: Typed = { at: 0 };

/** The field of a message on one phone. What was typed and not sent stands there again after a restart. */
export class MessageField {
  /** By user: what the field may hold when the app opens again, the newest last. */
  readonly #typed = new Map<string, Typed[]>();

  /** Types a new text, or deletes the old one. */
  type({ time }: World, { app, person, desk }: Phone, text?: string): void {
    if (!person || desk.isAway()) return;
    const unsent = app.createUnsent<string>('message')();
    if (!text && !unsent.get('')) return;
    if (text) unsent.set('', text);
    else unsent.delete('');
    this.#typed.set(person.userId, [...this.#textsOf(person.userId), { text, at: time.now }]);
  }

  #textsOf = (userId: string): Typed[] => this.#typed.get(userId) ?? [NOTHING];

  /**
   * The app was killed: what was typed some time ago must be stored. The rest may be, or never will, unless the app
   * had been left before.
   */
  end(now: number, isStored: boolean): void {
    for (const [userId, texts] of this.#typed) {
      const stored = texts.findLastIndex(({ at }) => isStored || now - at >= TIME_TO_STORE_MS);
      const left = texts.slice(Math.max(0, stored)).map(({ text }) => ({ text, at: Infinity }));
      this.#typed.set(userId, left);
    }
  }

  /** Looks at the field after a restart. */
  async check({ journal }: World, phone: Phone): Promise<void> {
    const { app } = phone;
    const userId = await phone.signedInUserId();
    if (!userId) return;
    await app.prepareUnsent();
    const text = app.createUnsent<string>('message')().get('');
    const texts = this.#textsOf(userId);
    if (!texts.some((typed) => typed.text === text)) {
      const wanted = texts.map((typed) => `"${typed.text ?? ''}"`).join(' or ');
      journal.report('lost', `The message on phone ${phone.number} is "${text ?? ''}" and not ${wanted}`);
    }
    // Not if something was typed since the restart: that may not be stored yet.
    if (texts.every(({ at }) => at === Infinity)) this.#typed.set(userId, [{ text, at: 0 }]);
  }
}
