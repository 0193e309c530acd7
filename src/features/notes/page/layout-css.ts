import type { PageTheme } from './messages';

/**
 * The height of pictures without a width, also where notes are shown on the web. Don't change this or another
 * size below: strokes are stored at fixed positions, so the text would move away from them.
 */
const UNSIZED_IMAGE_HEIGHT = 96;

export const layoutCss = ({ text, bg, primary, border, isDark }: PageTheme): string => `
html, body { height: 100%; margin: 0; overflow: hidden; background: ${bg}; color-scheme: ${isDark ? 'dark' : 'light'}; }
#scroller { position: relative; box-sizing: border-box; height: 100%; overflow: hidden auto; background: ${bg};
  overscroll-behavior: none; scrollbar-width: none; }
#scroller::-webkit-scrollbar { display: none; }
.spacer { position: absolute; top: 0; left: 0; width: 1px; pointer-events: none; }
.strokes { position: absolute; top: 0; left: 0; width: 100%; overflow: visible; z-index: 5; pointer-events: none;
  fill: none; stroke-linecap: round; stroke-linejoin: round; }
.ProseMirror { min-height: 100%; box-sizing: border-box; padding: 8px 16px 48px; outline: none; overflow-anchor: none;
  font-family: system-ui, sans-serif; font-size: 16px; color: ${text}; caret-color: ${text};
  background: ${bg}; white-space: pre-wrap; overflow-wrap: break-word; -webkit-tap-highlight-color: transparent; }
.ProseMirror > :first-child { margin-top: 0; }
.ProseMirror > :last-child { margin-bottom: 0; }
img { display: block; height: auto; max-width: 100%; margin: 8px 0; border-radius: 10px; cursor: pointer;
  touch-action: pan-y; }
img:not([width]) { width: auto; height: ${UNSIZED_IMAGE_HEIGHT}px; object-fit: contain; object-position: left center; }
img[data-persisted-src^='pasted:'] { background: ${border}; }
p { margin: 4px 0 6px; line-height: 1.55; }
img + p { min-height: 26px; margin: 2px 0 8px; cursor: text; }
h1, h2, h3 { color: ${text}; }
h1 { font-size: 1.48rem; font-weight: 700; margin: 16px 0 8px; }
h2 { font-size: 1.28rem; font-weight: 700; margin: 14px 0 6px; }
h3 { font-size: 1.12rem; font-weight: 600; margin: 12px 0 4px; }
ul, ol { padding-left: 22px; margin: 6px 0; }
li { margin: 3px 0; line-height: 1.5; }
ul[data-type='taskList'] { list-style: none; padding-left: 0; }
ul[data-type='taskList'] > li { display: flex; align-items: flex-start; gap: 8px; margin: 4px 0; }
ul[data-type='taskList'] > li > label { position: relative; display: flex; flex: none; align-items: center;
  justify-content: center; height: 24px; margin: 0; user-select: none; }
ul[data-type='taskList'] > li > label > span { display: none; }
ul[data-type='taskList'] > li > label::before { content: ''; position: absolute; inset: -4px -6px -4px -12px; }
ul[data-type='taskList'] > li > label > input { position: relative; width: 18px; height: 18px; margin: 0; accent-color: ${primary}; }
ul[data-type='taskList'] > li > div { flex: 1; min-width: 0; }
ul[data-type='taskList'] > li > div img { margin-left: -26px; }
ul[data-type='taskList'] > li > div > p { margin: 0; min-height: 24px; line-height: 24px; }
blockquote { border-left: 3px solid ${primary}; padding-left: 12px; margin: 8px 0; opacity: 0.85; font-style: italic; }
code { background: ${isDark ? '#28353A' : '#E2EBEA'}; padding: 2px 5px; border-radius: 4px; font-size: 0.88em;
  font-family: monospace; }
pre { background: ${isDark ? '#1A2528' : '#EBF0F0'}; padding: 10px; border-radius: 8px; overflow-x: auto; margin: 8px 0; }
pre code { background: none; padding: 0; }
hr { border: 0; border-top: 1px solid ${border}; margin: 16px 0; }
a { color: ${primary}; }
table { border-collapse: collapse; width: 100%; font-size: 0.9em; }
.tableWrapper { margin: 10px 0; overflow-x: auto; overscroll-behavior-x: contain; }
td, th { border: 1px solid ${border}; padding: 6px 10px; text-align: left; }
th { background: ${isDark ? '#24353A' : '#E2ECEB'}; font-weight: 600; }
td > p, th > p { margin: 0; }
.selectedCell { background: ${isDark ? '#24353A' : '#E2ECEB'}; }
.ProseMirror-selectednode:not(img) { outline: 2px solid ${primary}; }
mark { color: inherit; background: ${isDark ? '#6B5A1E' : '#FFF1A8'}; }
.handle { position: fixed; z-index: 2147483647; box-sizing: border-box; width: 30px; height: 30px; border-radius: 15px;
  border: 3px solid white; background: ${primary}; box-shadow: 0 1px 5px rgba(0, 0, 0, 0.35); touch-action: none; }
.handle[hidden] { display: none; }
.ProseMirror-focused img.ProseMirror-selectednode, img.chosen { outline: 2px solid ${primary}; }`;

export const changedBlocksCss = (selectors: readonly string[]): string =>
  selectors
    .flatMap((selector) => [selector, `${selector} *`])
    .map((selector) => `${selector} { font-weight: 800 !important; font-style: italic !important; }`)
    .join('\n');
