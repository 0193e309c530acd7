import { type Browser, type BrowserContext, chromium } from 'playwright-core';

export interface PhoneLook {
  lang?: 'en' | 'pl' | 'tr';
  dark?: boolean;
  /** In points. */
  width?: number;
  height?: number;
  timeZone?: string;
  /** A computer's browser, with a mouse in place of fingers. */
  mouse?: boolean;
  /** Lets the app's service worker store its files. By default, `serveBuiltFiles` serves them instead. */
  keepsApp?: boolean;
}

/** Leads to this computer, but browsers take it for another one: it gets less than the computer's own address. */
export const elsewhere = 'phone.test';

const locales = { en: 'en-GB', pl: 'pl-PL', tr: 'tr-TR' };

// Features to switch off. For the address bar's suggestions ("Omnibox"), Chromium runs an extra page beside
// each page, at half the cost of the whole browser. Most others are from Playwright's own list, which this
// one replaces.
const unused = [
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
  'AimEnabled',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  // On a busy computer, a frame in a process of its own misses taps: they end before it has seen them begin.
  'IsolateSandboxedIframes',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  'PaintHolding',
  'PreconnectToSearch',
  'SuppressFullscreenFromUnfocusedView',
  'TcpPortRandomizationWin',
  'ThirdPartyStoragePartitioning',
];

export const launchBrowser = (): Promise<Browser> => {
  const executablePath = process.env.CHROMIUM_PATH;
  if (!executablePath) throw new Error('CHROMIUM_PATH is not set: start this through npm run.');
  return chromium.launch({
    executablePath,
    args: [
      `--host-resolver-rules=MAP ${elsewhere} 127.0.0.1`,
      '--disable-quic',
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      `--disable-features=${unused.join()}`,
      // No page here lives long enough to gain from thoroughly compiled code.
      '--js-flags=--liftoff-only,--no-turbofan',
    ],
  });
};

/** A fresh phone: nothing stored, nobody signed in unless `stored` says so. */
export async function newPhoneContext(
  browser: Browser,
  look: PhoneLook,
  origin: string,
  stored: Record<string, string> = {},
): Promise<BrowserContext> {
  const { lang = 'en', dark = false, width = 390, height = 844, mouse = false, keepsApp = false } = look;
  const { timeZone = 'Europe/Warsaw' } = look;
  const context = await browser.newContext({
    baseURL: origin,
    // As after the warning of the server's own certificate, when the person has gone on.
    ignoreHTTPSErrors: true,
    viewport: { width, height },
    hasTouch: !mouse,
    isMobile: !mouse,
    locale: locales[lang],
    timezoneId: timeZone,
    colorScheme: dark ? 'dark' : 'light',
  });
  // Playwright's own way to fill the storage opens another page first.
  await context.addInitScript(fillStorage, stored);
  // Playwright's own way to refuse service workers warns at each start.
  if (!keepsApp) await context.addInitScript('delete Navigator.prototype.serviceWorker');
  return context;
}

/** Runs in each page before the app. Fills the storage once: later the app may have deleted what was in it. */
function fillStorage(stored: Record<string, string>): void {
  const filled = 'scene:filled';
  if (window !== window.top || location.protocol === 'about:' || localStorage.getItem(filled)) return;
  Object.assign(localStorage, stored, { [filled]: 'yes' });
}
