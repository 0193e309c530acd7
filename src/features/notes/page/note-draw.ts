import type { Editor } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import type { NoteStroke } from '@/data/records';
import { buildPath, type EditorBlock, pointsOn, strokeShift, toTenth } from '../drawing/strokes';
import { editableRoot, oncePerFrame, post, scroller } from './elements';
import type { EditorMode } from './messages';

const SVG = 'http://www.w3.org/2000/svg';
const ROOM_BELOW_STROKES = 160;
const MORE_ROOM = 0.6;
const KEY_LENGTH = 60;

/** Gives the page its minimum height. */
const spacer = document.createElement('div');
spacer.className = 'spacer';
/** Lies over the text and scrolls with it. */
const layer = document.createElementNS(SVG, 'svg');
layer.setAttribute('class', 'strokes');
scroller.append(spacer, layer);

let strokes: readonly NoteStroke[] = [];
let isDrawing = false;
let extraHeight = 0;
let blocks: EditorBlock[] = [];
let blocksText = '';

let note: Editor | undefined;

function keyOf(block: Node): string {
  const isImage = ({ type }: Node) => type.name === 'image';
  let image = isImage(block) ? block : null;
  block.descendants((node) => {
    if (!image && isImage(node)) image = node;
  });
  if (!image) return block.textContent.trim().slice(0, KEY_LENGTH);
  const file =
    String(image.attrs.src ?? '')
      .split('/')
      .at(-1) ?? '';
  return `img:${file.slice(0, 40)}`;
}

/** The lines of a paragraph, and where in it they begin. */
function linesOf(block: Node): { at: number; text: string }[] {
  const lines = [{ at: 0, text: '' }];
  block.forEach((part, offset) => {
    if (part.type.name === 'hardBreak') lines.push({ at: offset + 1, text: '' });
    else lines.at(-1)!.text += part.textContent;
  });
  return lines;
}

function readBlocks(root: HTMLElement): EditorBlock[] {
  const origin = scroller.getBoundingClientRect().top - scroller.scrollTop;
  let position = 0;
  return [...root.children].flatMap((element, place): EditorBlock[] => {
    const block = note?.state.doc.maybeChild(place);
    const { top, bottom } = element.getBoundingClientRect();
    const edges = { top: toTenth(top - origin), end: toTenth(bottom - origin) };
    if (!note || !block) return [{ ...edges, key: '' }];
    const start = position + 1;
    position += block.nodeSize;
    // Only drawings need them, and in a long note, measuring them at each letter is slow.
    const lines = block.type.name === 'paragraph' && (isDrawing || strokes.length > 0) ? linesOf(block) : [];
    if (lines.length > 1) {
      // Each line counts as a block: a list that is begun in the note's task joins the paragraphs above it to one.
      const heightOf = (at: number) => note!.view.coordsAtPos(start + at, 1).top;
      const first = heightOf(0);
      const tops = lines.map(({ at }) => toTenth(edges.top + heightOf(at) - first));
      return lines.map(({ text }, line) => ({
        top: tops[line]!,
        end: tops[line + 1] ?? edges.end,
        key: text.trim().slice(0, KEY_LENGTH),
        paragraph: line ? null : { ...edges, key: keyOf(block) },
      }));
    }
    // Until a photo is loaded, one of a single pixel takes its place. It has the right width only if that is set.
    const isPhoto =
      element instanceof HTMLImageElement && (element.hasAttribute('width') || element.naturalWidth > 1);
    return [{ ...edges, key: keyOf(block), ...(isPhoto && { width: element.offsetWidth }) }];
  });
}

function draw(): void {
  const paths = strokes.map((stroke) => {
    const path = document.createElementNS(SVG, 'path');
    path.setAttribute('d', buildPath(pointsOn(blocks, stroke)));
    path.setAttribute('stroke', stroke.color);
    path.setAttribute('stroke-width', String(stroke.width));
    path.setAttribute('transform', `translate(0 ${strokeShift(stroke, blocks)})`);
    return path;
  });
  layer.replaceChildren(...paths);
}

/** The lowest point of the drawing, where it is shown now. */
const drawingEnd = () =>
  strokes.reduce((end, stroke) => {
    const shift = strokeShift(stroke, blocks);
    return pointsOn(blocks, stroke).reduce((lowest, { y }) => Math.max(lowest, y + shift), end);
  }, 0);

/** Makes room for the strokes, and tells the app the positions of the blocks. */
function layOut(): void {
  const root = editableRoot();
  if (!root) return;
  blocks = readBlocks(root);
  const end = drawingEnd();
  const height = Math.max(
    scroller.clientHeight,
    root.offsetTop + root.offsetHeight,
    end && end + ROOM_BELOW_STROKES,
    extraHeight,
  );
  spacer.style.height = `${height}px`;
  layer.style.height = `${height}px`;
  const text = JSON.stringify(blocks);
  if (text === blocksText) return;
  blocksText = text;
  post({ type: 'note-blocks', payload: blocks });
  draw();
}

/** When the keyboard opens, a browser may scroll the document instead of `scroller`. */
const postScroll = () =>
  post({ type: 'note-scroll', payload: Math.max(scroller.scrollTop, document.documentElement.scrollTop) });

export function startNoteDraw(editor: Editor): void {
  note = editor;
  // Not 'update': a text that comes from the app isn't announced as one.
  editor.on('transaction', ({ transaction }) => {
    if (transaction.docChanged) layOut();
  });
  document.addEventListener('scroll', oncePerFrame(postScroll), { capture: true, passive: true });
  // A photo gets its width as it loads, which may leave the page's size as it was.
  document.addEventListener('load', layOut, true);
  const sizes = new ResizeObserver(layOut);
  sizes.observe(scroller);
  sizes.observe(editableRoot()!);
  layOut();
  postScroll();
}

/** The drawing over the text. In draw mode it is hidden, and the app draws it in the same place. */
const noteDraw = {
  setStrokes(next: readonly NoteStroke[]) {
    strokes = next;
    layOut();
    draw();
  },
  setConfig({ mode }: { mode: EditorMode }) {
    isDrawing = mode === 'draw';
    layer.style.display = isDrawing ? 'none' : '';
    layOut();
  },
  scrollBy(dy: number) {
    scroller.scrollTop += dy;
  },
  /** Makes room to draw below the end. */
  extend() {
    extraHeight = spacer.offsetHeight + MORE_ROOM * scroller.clientHeight;
    layOut();
  },
};
export type NoteDraw = typeof noteDraw;
window.__noteDraw = noteDraw;
