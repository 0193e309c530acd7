import { setTimeout as wait } from 'node:timers/promises';
import { createAlerts } from './alerts.ts';
import { startEngine } from './engine.ts';
import { createStorage } from './expo-modules.ts';
import { findFaults } from './faults.ts';
import type { Network } from './fetch.ts';
import { type Move, moveFinger } from './fingers.ts';
import { findMisplaced } from './layout/misplaced.ts';
import { pathTo } from './path-to.ts';
import { createScreen, type DrawnView } from './screen.ts';
import { eventOf, findDeadButtons, heardAt, stopsIn, textOf } from './screen-reader.ts';

export const serverAddress = 'https://server.example';
const config = {
  name: 'TenvoLis',
  slug: 'tenvolis',
  scheme: 'tenvolis',
  extra: { apiUrl: serverAddress, pushProjectId: 'project' },
};

// Looks for half a minute. Counted, so that the app gets as much done on a busy machine as on a quiet one.
const LOOKS = 1500;
const BETWEEN_LOOKS_MS = 20;

/** Somebody types quickly, and the app is busy for that many keys. */
const BETWEEN_KEYS_MS = 100;
const KEYS_AT_ONCE = 3;

/** What the app may still do after it was left. */
const MOMENT_MS = 500;

/** Nothing has changed on the screen for so long. */
const REST_MS = 250;

// What every development build logs.
const expected = [/^Running "/, /devtools websocket/];

const within = (view: DrawnView): DrawnView[] => [view, ...view.children.flatMap(within)];

const isPage = ({ kind }: DrawnView) => kind === 'RNSScreen';
const named = (name: string) => (view: DrawnView) =>
  view.props.accessibilityLabel === name || (view.kind === 'RCTText' && textOf(view) === name);

export type Alarm = { id: string; title: string; body: string; data: Record<string, string> };

// The names and numbers of events in the package for alarms.
const ALARM_EVENT = 'app.notifee.notification-event';
const PRESSED = 1;

/**
 * The app on a phone, and what a person does with it. Each step waits until it can be done. With the `alerts`
 * of an earlier start, it is the same phone, on which the app has stored nothing. The person wants letters of this
 * scale.
 */
export function startPhone(network: Network, alerts = createAlerts(), letters = 1) {
  const complaints: string[] = [];
  const shared: string[] = [];
  const log = (text: string, level: number) => {
    if (level > 0 && !expected.some((known) => known.test(text))) complaints.push(text);
  };
  let isOnline = true;
  const connection: Network = (request) => {
    if (!isOnline) throw new Error('This phone has no connection.');
    return network(request);
  };
  const share = (content: string) => void shared.push(content);
  /** The person is in another app for a moment. */
  const visit = async () => {
    leave();
    await wait(MOMENT_MS);
    comeBack(storage.timeZone);
  };
  const storage = createStorage();
  let starts = 0;
  let mayRestart = true;
  const start = () => {
    starts += 1;
    const screen = createScreen((event, value) => tell(event, value), letters);
    const phone = { storage, network: connection, alerts, config, share, visit };
    return { screen, ...startEngine({ ...phone, screen, log, restart }) };
  };
  /** The phone starts the app anew, as the app itself may ask. */
  function restart() {
    if (!mayRestart) return;
    app.end();
    app = start();
    app.openWindow();
  }
  let app = start();
  const tell = (event: string, value?: unknown) => app.tell(event, value);
  const views = () => app.screen.views().flatMap(within);
  const topWindow = () => views().find(({ tag }) => tag === app.screen.topWindow());
  const topScreen = () => views().findLast(isPage);
  /** What a screen reader stops at, from top to bottom. */
  const stops = () => [topWindow() ?? topScreen()].flatMap((view) => (view ? stopsIn(view) : []));

  /** Waits for a match. The last one is on top. */
  async function find(
    what: string,
    matches: (view: DrawnView) => boolean,
    among = views,
  ): Promise<DrawnView> {
    for (let looks = 0; looks < LOOKS; looks += 1, await wait(BETWEEN_LOOKS_MS)) {
      const found = among().findLast(matches);
      if (found) return found;
    }
    const texts = views().filter(({ kind }) => kind === 'RCTText');
    throw new Error(`No "${what}" among:\n${texts.map(textOf).join('\n')}\n\n${complaints.join('\n')}`);
  }

  const findField = (name: string) =>
    find(
      name,
      ({ kind, props }) =>
        kind === 'AndroidTextInput' && [props.accessibilityLabel, props.placeholder].includes(name),
    );

  const leave = () => {
    tell('appStateDidChange', { app_state: 'background' });
    app.setAsleep(true);
  };
  const comeBack = (timeZone: string) => {
    storage.timeZone = timeZone;
    app.setAsleep(false);
    tell('appStateDidChange', { app_state: 'active' });
  };

  return {
    openApp(timeZone = storage.timeZone) {
      app.openWindow();
      comeBack(timeZone);
    },
    /** How often the app was started. */
    starts: () => starts,
    /** The phone has ended the app, and starts it again for an alarm: without its window. */
    startForAlarm() {
      app.end();
      app = start();
      leave();
    },
    /** Opens another app. For want of memory the phone ends this one, and somebody opens it again, maybe by a link. */
    async leaveAndStartAnew(link: string | null = null) {
      storage.link = link && `tenvolis://${link}`;
      leave();
      await wait(MOMENT_MS);
      restart();
    },
    /** Whether the phone starts the app anew when the app asks for it. */
    setRestarts(may: boolean) {
      mayRestart = may;
    },
    /** The person presses an alarm's notification while another app is open. */
    pressAlarm: (notification: Alarm) =>
      app.runTask(ALARM_EVENT, { type: PRESSED, detail: { notification } }),
    /** What the person does in the gallery and the camera. */
    album: storage.album,
    isPrivate: () => storage.isPrivate,
    /** The content of the files that went to other apps. */
    shared: () => shared,
    /** Whatever the app logged as a warning or an error, and what only goes wrong on a phone. */
    faults: () => [
      ...complaints,
      ...findFaults(app.screen.views()),
      ...findDeadButtons(app.screen.views()),
      ...app.animations.findLeftovers(views()),
      ...app.gestures.findEndless(),
    ],
    /** What can't be read or touched, once everything on the screen has come to rest. */
    async misplaced() {
      const { screen } = app;
      for (let before = -1; before !== screen.changes(); await wait(REST_MS)) before = screen.changes();
      return findMisplaced(topWindow() ?? topScreen()!, screen);
    },
    /** How many pages lie on top of each other. */
    pages: () => views().filter(isPage).length,
    sees: (name: string) => find(name, named(name)),
    /** Whether an open window draws it: what is in a window may be fully transparent. */
    isDrawn: (name: string) =>
      views().some(
        ({ kind, children }) =>
          kind === 'ModalHostView' &&
          children.some((view) => view.props.opacity !== 0 && within(view).some(named(name))),
      ),
    /** Whether nothing of this name appears within two seconds. */
    async lacks(name: string) {
      await wait(2000);
      return !views().some(named(name));
    },
    async tap(name: string, times = 1) {
      const button = (view: DrawnView) =>
        !!view.handle.memoizedProps?.onClick && within(view).some(named(name));
      const view = await find(name, button);
      for (let tap = 0; tap < times; tap += 1) app.screen.touch(view);
    },
    /** Taps the uppermost of several buttons with one name. */
    async tapFirst(name: string) {
      const view = await find(
        name,
        ({ props }) => props.accessibilityLabel === name,
        () => views().reverse(),
      );
      app.screen.touch(view);
    },
    /** Moves a finger over the lowest button of this name, or over a text. */
    touch: async (name: string, move: Move) => {
      const { tag } = await find(name, named(name));
      await moveFinger(app.gestures, pathTo(tag, app.screen.views()), move);
      complaints.push(...app.animations.findLeftovers(views()));
      app.gestures.up(!!move.isCancelled);
    },
    /** What a screen reader reads aloud. */
    hears: () => stops().map(heardAt).filter(Boolean),
    /** What a screen reader does with the first thing of this name: a double tap, or an action that it offers. */
    async activate(name: string, action = 'activate') {
      const inOrder = () => stops().reverse();
      const stop = await find(name, (view) => heardAt(view) === name, inOrder);
      const event = eventOf(stop, action);
      if (!event) throw new Error(`"${name}" doesn't offer "${action}"`);
      app.screen.send(stop, event.type, event.payload);
    },
    async type(name: string, text: string) {
      const field = await findField(name);
      app.screen.focus(field);
      app.screen.send(field, 'topChange', { text, eventCount: 1, target: field.tag });
    },
    /** Types and presses the return key while the phone is busy. */
    async typeAndReturn(name: string, text: string) {
      const field = await findField(name);
      app.screen.focus(field);
      for (let length = 1; length <= text.length; length += 1)
        app.screen.send(field, 'topChange', {
          text: text.slice(0, length),
          eventCount: length,
          target: field.tag,
        });
      app.screen.returnKey(field, text);
    },
    /**
     * Presses keys one after another, with `\n` for the return key. The app is busy, and hears of several at once.
     * Returns what the field holds in the end.
     */
    async press(name: string, keys: string) {
      const field = await findField(name);
      const { texts, send } = app.screen;
      let unheard: [type: string, event: object][] = [];
      for (const [place, key] of [...keys].entries()) {
        await wait(BETWEEN_KEYS_MS);
        // The phone reports only the last of several texts that the app hasn't heard of.
        if (key !== '\n' && unheard.at(-1)?.[0] === 'topChange') unheard.pop();
        if (key !== '\n') unheard.push(['topChange', texts.write(field, key)]);
        else unheard.push(['topSubmitEditing', { text: texts.textOf(field), target: field.tag }]);
        if (place % KEYS_AT_ONCE > 0 && place < keys.length - 1) continue;
        for (const [type, event] of unheard) send(field, type, event);
        unheard = [];
      }
      await wait(MOMENT_MS);
      return texts.textOf(field);
    },
    /** Pastes a text at the end of a field. */
    async paste(name: string, text: string) {
      const field = await findField(name);
      app.screen.send(field, 'topChange', app.screen.texts.write(field, text));
    },
    /** Taps a text field: it takes the focus, and the keyboard comes up. */
    async tapField(placeholder: string) {
      const field = await find(placeholder, ({ props }) => props.placeholder === placeholder);
      app.screen.focus(field);
    },
    hasKeyboard: () => app.screen.hasKeyboard(),
    /** How often the app has scrolled something by itself. */
    scrolls: () => app.screen.scrolled().length,
    /** The pages in which the app has scrolled something by itself. */
    scrolledPages: () =>
      views()
        .filter(isPage)
        .filter((page) => within(page).some(({ tag }) => app.screen.scrolled().includes(tag)))
        .map(({ props }) => props.screenId),
    setOnline(online: boolean) {
      isOnline = online;
      alerts.pushes.setOnline(online);
      const state = { type: online ? 'wifi' : 'none', isConnected: online, isInternetReachable: online };
      tell('netInfo.networkStatusDidChange', { ...state, details: null });
    },
    alerts,
    /** Switches to another app, and back, in another time zone if one is given. */
    leaveAndReturn(timeZone = storage.timeZone) {
      leave();
      comeBack(timeZone);
    },
    /** Waits until the app has drawn a page: before, nobody can tap a link that leads into it. */
    openLink: (path: string) =>
      void find('page', isPage).then(() => tell('url', { url: `tenvolis://${path}` })),
    /** The window on top gets the back key before the screens do. */
    goBack() {
      const window = topWindow();
      if (window) app.screen.send(window, 'topRequestClose');
      else tell('hardwareBackPress');
    },
  };
}
