import { setTimeout as wait } from 'node:timers/promises';
import { startEngine } from './engine.ts';
import type { Network } from './fetch.ts';
import { createScreen, type DrawnView } from './screen.ts';

const serverAddress = 'https://phone.test';
const PATIENCE = 10_000;

// The start in a development build, and what only a developer's machine could offer.
const expected = [/^Running "main"/, /devtools websocket/];

const within = (view: DrawnView): DrawnView[] => [view, ...view.children.flatMap(within)];

const textOf = (view: DrawnView): string =>
  view.kind === 'RCTRawText' ? String(view.props.text) : view.children.map(textOf).join('');

/** The app on a phone, and what a person does with it. Each step waits until it can be done. */
export function startPhone(network: Network) {
  const complaints: string[] = [];
  const screen = createScreen();
  const log = (text: string, level: number) => {
    if (level > 0 && !expected.some((known) => known.test(text))) complaints.push(text);
  };
  const config = { name: 'TenvoLis', slug: 'tenvolis', scheme: 'tenvolis', extra: { apiUrl: serverAddress } };
  const engine = startEngine({ screen, network, config, log });

  const views = () => screen.views().flatMap(within);
  const named = (name: string) => (view: DrawnView) =>
    view.props.accessibilityLabel === name || (view.kind === 'RCTText' && textOf(view) === name);

  /** What lies on top comes last. */
  async function find(what: string, matches: (view: DrawnView) => boolean): Promise<DrawnView> {
    for (const end = Date.now() + Number(process.env.PATIENCE ?? PATIENCE); Date.now() < end; await wait(20)) {
      const found = views().findLast(matches);
      if (found) return found;
    }
    throw new Error(`"${what}" isn't on the screen:\n${texts().join('\n')}\n${complaints.join('\n')}`);
  }
  const texts = () =>
    views()
      .filter(({ kind }) => kind === 'RCTText')
      .map(textOf);

  return {
    engine,
    roots: screen.views,
    complaints,
    openLink: (path: string) => engine.tell('url', { url: `tenvolis://${path}` }),
    /** The window on top gets the back key before the screens do. */
    pressBack() {
      const window = views().findLast(({ kind }) => kind === 'ModalHostView');
      if (window) screen.send(window, 'topRequestClose');
      else engine.tell('hardwareBackPress');
    },
    views,
    texts,
    sees: (name: string) => find(name, named(name)),
    async tap(name: string) {
      const holds = (view: DrawnView) => !!view.handle.memoizedProps?.onClick && within(view).some(named(name));
      screen.send(await find(name, holds), 'topClick');
    },
    type: async (name: string, text: string) => {
      const field = await find(name, (view) => view.kind === 'AndroidTextInput' && named(name)(view));
      screen.send(field, 'topChange', { text, eventCount: 1, target: field.tag });
    },
  };
}
