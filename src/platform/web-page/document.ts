import { randomUuid } from '../random-id.ts';

/** The parts of a page of our own. Its script talks to the app through `host` (see `PageHost`). */
export type PageSource = { script: string; style?: string; body?: string };

/** `host` within the page. `send` gives the app a message; the page sets `receive` to get the app's. */
export type PageHost = { send: (message: object) => void; receive: (message: unknown) => void };

const host = (name: string) => `
window.host = {
  send(message) {
    const text = JSON.stringify(message);
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(text);
    else parent.postMessage(${JSON.stringify(name)} + text, '*');
  },
  receive() {},
};
addEventListener('message', (event) => {
  if (parent !== window && event.source === parent) host.receive(JSON.parse(event.data));
});`;

/** Turns a value into code for a script: no text in it can end the script or break its line. */
export const serializeForInjectedJavaScript = (value: unknown): string =>
  (JSON.stringify(value) ?? 'null')
    .replace(/<\/(script)/gi, '<\\/$1')
    .replaceAll('\u2028', '\\u2028')
    .replaceAll('\u2029', '\\u2029');

/**
 * Builds the whole page as one HTML text. Only `script` can run in it, never a script in the HTML that it
 * shows. In a browser, every message from the page begins with `name`, by which `WebPage` recognizes it.
 */
export function pageDocument({ script, style = '', body = '' }: PageSource, name = ''): string {
  const nonce = randomUuid() ?? 'own';
  const rules = [
    `default-src 'none'`,
    `script-src 'nonce-${nonce}'`,
    `style-src 'unsafe-inline'`,
    `img-src data: blob: http: https:`,
    `font-src data:`,
  ];
  return `<!doctype html><html><head><meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="${rules.join('; ')}">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<style>html, body { margin: 0; background: transparent; }</style><style>${style}</style></head>
<body>${body}<script nonce="${nonce}">${host(name)}\n${script}</script></body></html>`;
}
