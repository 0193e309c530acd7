import { Fragment, type Node, type ResolvedPos, Slice } from '@tiptap/pm/model';

const lineBreak = ({ type }: Node) => (type.name === 'hardBreak' ? '\n' : '');

function linesOf(node: Node): string[] {
  if (node.isTextblock) return [node.textBetween(0, node.content.size, '', lineBreak)];
  const lines = node.children.map(linesOf);
  return node.type.name === 'tableRow' ? [lines.map((cell) => cell.join(' ')).join('\t')] : lines.flat();
}

/** What programs get that take plain text: a line for each paragraph, item and row. */
export const clipboardTextSerializer = ({ content }: Slice): string =>
  content.content.flatMap(linesOf).join('\n');

/** Each line becomes a paragraph, also an empty one, which the editor would leave out. */
export function clipboardTextParser(text: string, place: ResolvedPos): Slice {
  const { schema } = place.doc.type;
  const paragraphs = text
    .split(/\r\n?|\n/)
    .map((line) => schema.nodes.paragraph!.create(null, line ? schema.text(line, place.marks()) : null));
  return new Slice(Fragment.from(paragraphs), 1, 1);
}
