import './old-web-views';

import { createDocument, Editor } from '@tiptap/core';
import { GapCursor } from '@tiptap/pm/gapcursor';
import type { Node } from '@tiptap/pm/model';
import { editableRoot, oncePerFrame, post, scroller } from './elements';
import { extensions } from './extensions';
import { applyFormat, readFormats } from './formats';
import { installImageTools } from './image-tools';
import { changedBlocksCss, layoutCss } from './layout-css';
import type { PageCommand, PageState } from './messages';
import { startNoteDraw } from './note-draw';
import { addPreviews, newPictures } from './note-image';
import { handlePaste, pasteTyped, transformPastedHTML } from './paste';
import { pasteItems } from './pasted-items';
import { insertFiles, transformPasted, updatePictures } from './pasted-pictures';
import { insertImage, leavePicture, placeAt, removeImage, restoreImage } from './pictures';
import { clipboardTextParser, clipboardTextSerializer } from './plain-text';
import { readHtml } from './read-html';
import { replaceText } from './replace-text';
import { tickWithoutKeyboard } from './ticks';

const AS_TYPED = { preserveWhitespace: true } as const;

const returnKey = new KeyboardEvent('keydown', { key: 'Enter' });

const editor = new Editor({
  element: scroller,
  extensions,
  parseOptions: AS_TYPED,
  editorProps: {
    handlePaste: (view, event, pasted) =>
      insertFiles(editor, event.clipboardData, pasted, caretOrEnd()) ||
      handlePaste(view, event, pasted) ||
      pasteItems(view, pasted.content),
    // Without this, a browser opens a dropped file in place of the page.
    handleDrop: (view, event, dropped) =>
      insertFiles(editor, event.dataTransfer, dropped, placeAt(view, event)) ||
      !!event.dataTransfer?.files.length,
    // In code, a phone's return key only types a line break. As a key, the third one leads out of the code.
    handleTextInput: (view, _from, _to, text) =>
      text === '\n' && view.someProp('handleKeyDown', (handle) => handle(view, returnKey)),
    handleDOMEvents: {
      beforeinput(view, event) {
        if (pasteTyped(view, event)) event.preventDefault();
      },
    },
    transformPasted,
    transformPastedHTML,
    clipboardTextParser,
    clipboardTextSerializer,
    attributes: { role: 'textbox', 'aria-multiline': 'true' },
  },
});

/** The text that the app already has. Only a different text is a change by the user. */
let reported = editor.getHTML();
let reports = 0;
/** Names the text from the app that the user is changing. */
let textNumber = 0;
/** Until the note's text has come, a new picture would be reported as all of it. The app sends it again then. */
let hasText = false;

editor.on('update', ({ transaction, appendedTransactions }) => {
  if (transaction.getMeta('paste')) leavePicture(editor, [transaction, ...appendedTransactions]);
  updatePictures(editor);
  const html = editor.getHTML();
  if (html === reported) return;
  reported = html;
  reports += 1;
  post({ type: 'note-change', payload: { html, textNumber, reports } });
});

let hasCaret = false;
editor.on('focus', () => {
  hasCaret = true;
  post({ type: 'note-focus' });
});
const caretOrEnd = () => (hasCaret ? editor.state.selection.to : editor.state.doc.content.size);

// There is no line to tap below a table that ends the note, so a browser doesn't give the text the focus.
editor.view.dom.addEventListener('click', () => {
  if (editor.state.selection instanceof GapCursor && !editor.view.hasFocus()) editor.view.focus();
});

const isWriting = () => document.hasFocus() && editor.view.hasFocus();

/**
 * A phone's keyboard goes on with its word when the line around it changes. The word would stand there twice, or what
 * follows it wouldn't be bold. When the focus comes back, the keyboard begins a new word.
 */
function endWord(): void {
  if (!isWriting() || !editor.state.selection.empty) return;
  editor.view.dom.blur();
  editor.view.focus();
}

// The keyboard makes the page smaller step by step. A web view looks after the caret only at the first step.
let height = 0;
new ResizeObserver(() => {
  if (scroller.clientHeight < height && isWriting()) {
    const top = caretTop();
    // Somebody may have scrolled away from the caret, as to tick a task.
    if (top >= 0 && top < height) editor.commands.scrollIntoView();
  }
  height = scroller.clientHeight;
}).observe(scroller);

let formats = '';
const postFormats = oncePerFrame(() => {
  const state = readFormats(editor);
  const text = JSON.stringify(state);
  if (text !== formats) post({ type: 'note-formats', payload: state });
  formats = text;
});
editor.on('transaction', postFormats);

const caretTop = () => editor.view.coordsAtPos(editor.state.selection.head).top;

const read = (html: string): Node => createDocument(readHtml(html), editor.schema, AS_TYPED);

function setContent(html: string, number: number, known: number): void {
  hasText = true;
  // The user has typed while the app was sending this text. What was typed stays, and is reported to the app.
  if (known !== reports) return;
  // What others have written above would push the line out of sight in which the user begins to write.
  const top = isWriting() ? caretTop() : null;
  replaceText(editor, read(html));
  if (top !== null) scroller.scrollTop += caretTop() - top;
  reported = editor.getHTML();
  textNumber = number;
  // Pictures may have been stored while no editor was there to show it.
  updatePictures(editor);
}

function sheet(tag: string): HTMLStyleElement {
  const style = document.head.appendChild(document.createElement('style'));
  style.dataset.tag = tag;
  return style;
}
const layoutSheet = sheet('note-editor-layout');
const changesSheet = sheet('tenvolise-changes');

/** What is wider than the page, and scrolls sideways by itself. */
const wideBlocks = () => [...editor.view.dom.querySelectorAll('.tableWrapper, pre')];

function show(state: Partial<PageState>): void {
  const { theme, mode, strokes, previews, pictures, changedBlocks, editable, label } = state;
  if (theme) layoutSheet.textContent = layoutCss(theme);
  if (previews) addPreviews(previews);
  if (pictures) {
    for (const [source, photo] of Object.entries(pictures)) newPictures.set(source, photo);
    updatePictures(editor);
  }
  if (strokes) window.__noteDraw.setStrokes(strokes);
  if (mode) window.__noteDraw.setConfig({ mode });
  // Lines don't scroll sideways: they would lie over other columns for everybody else.
  if (mode === 'draw') for (const block of wideBlocks()) block.scrollLeft = 0;
  if (editable !== undefined) editor.setEditable(editable, false);
  if (label !== undefined) editor.view.dom.setAttribute('aria-label', label);
  if (changedBlocks) changesSheet.textContent = changedBlocksCss(changedBlocks);
}

type Obey = { [Type in PageCommand['type']]: (command: Extract<PageCommand, { type: Type }>) => unknown };

const obey: Obey = {
  show: ({ state }) => show(state),
  content: ({ html, textNumber, reports }) => setContent(html, textNumber, reports),
  replace({ html }) {
    endWord();
    editor.commands.setContent(read(html), { emitUpdate: true });
  },
  format({ format, value, selected }) {
    endWord();
    const { empty, to: caret } = editor.state.selection;
    if (selected && empty && selected[0] <= caret && caret <= selected[1])
      editor.commands.setTextSelection({ from: selected[0], to: selected[1] });
    applyFormat(editor, format, value);
  },
  color({ color }) {
    endWord();
    const chain = editor.chain().focus();
    return color ? chain.setColor(color).run() : chain.unsetColor().run();
  },
  insertImage: ({ src }) => hasText && insertImage(editor, src, caretOrEnd()),
  removeImage: ({ src }) => removeImage(editor, src),
  restoreImage: ({ src }) => restoreImage(editor, src),
  insertHtml({ html }) {
    const { content } = read(html);
    if (!pasteItems(editor.view, content))
      editor.chain().focus().setMeta('paste', true).insertContent(content).run();
  },
  scrollBy: ({ dy }) => window.__noteDraw.scrollBy(dy),
  extend: () => window.__noteDraw.extend(),
  blur: () => editor.commands.blur(),
};

window.host.receive = (message) => {
  const command = message as PageCommand;
  (obey[command.type] as (command: PageCommand) => unknown)(command);
};
startNoteDraw(editor);
tickWithoutKeyboard(editor);
try {
  installImageTools(editor);
} catch (error) {
  post({ type: 'note-debug', payload: String((error as Error).stack ?? error) });
}

// On a phone, the swipe that scrolls a table back, or selects words, would open the sidebar.
let isAside = false;
const postAside = oncePerFrame(() => {
  const next = getSelection()?.isCollapsed === false || wideBlocks().some(({ scrollLeft }) => scrollLeft > 0);
  if (next !== isAside) post({ type: 'note-aside', payload: next });
  isAside = next;
});
document.addEventListener('scroll', postAside, { capture: true, passive: true });
document.addEventListener('selectionchange', postAside);

// The app gets no touch events from the page.
document.addEventListener('pointerdown', () => post({ type: 'note-touch' }), {
  capture: true,
  passive: true,
});
document.addEventListener('click', (event) => {
  const link = event.target instanceof Element ? event.target.closest('a[href]') : null;
  if (!link || !editableRoot()?.contains(link)) return;
  event.preventDefault();
  post({ type: 'note-link', payload: link.getAttribute('href')! });
});
post({ type: 'ready' });
