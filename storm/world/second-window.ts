import { SECOND_WINDOW } from '../history/step.ts';
import type { Connection } from './connection.ts';
import { Phone, type Watcher } from './phone.ts';
import type { Time } from './time.ts';

/**
 * A browser's second window. It shares the sign-in and the small texts that the browser stores, but only the first
 * window has the database. What a page of it leaves when it ends is taken over by the first one.
 */
export class SecondWindow extends Phone {
  override readonly message;
  readonly first: Phone;

  constructor(first: Phone, connection: Connection, time: Time, seed: number, watcher: Watcher) {
    super(first.number + SECOND_WINDOW, true, connection, time, seed, watcher);
    this.first = first;
    this.message = first.message;
    const { keyValues, secure } = first.app.device;
    Object.assign(this.app.device, { hasDatabase: false, keyValues, secure });
  }

  override restart() {
    super.restart();
    const { device } = this.first.app;
    device.endOtherWindow();
    device.isWindowOpen = (name) => name === this.app.ownWindow;
  }

  /** Ends the page without opening another one. */
  close() {
    this.app.device.restart();
    this.first.app.device.endOtherWindow();
  }
}
