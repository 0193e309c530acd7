import { Marked } from 'marked';
import { formattedText, noteBody } from '@/features/notes/in-task/parse-note';
import { measure } from './measure.ts';

const LENGTH = 49_000;
const bare = new Marked({ gfm: true, breaks: true });

const PARTS = {
  'plain lines': () => 'Call the office about the new keys\n',
  'a long checklist': () => '- [ ] Call the office about the keys\n',
  'mixed formatting': (place: number) =>
    `## Day ${place}\n\nCall **the office** about *the keys*\n\n- a\n- b\n\n1. c\n2. d\n\n> e\n\n`,
  'alternating signs': (place: number) => (place % 2 ? '* a\n' : '- a\n'),
};

for (const [name, part] of Object.entries(PARTS)) {
  const parts = Array.from({ length: LENGTH }, (_, place) => part(place));
  let text = `# Note\n\n${parts.join('').slice(0, LENGTH)}`;
  measure(`A letter in a long note in its task, ${name}`, {
    prepare: () => {
      const end = text.indexOf('\n', LENGTH / 2);
      text = `${text.slice(0, end)}x${text.slice(end)}`;
    },
    // The note is written and shown after each letter.
    work: () => [noteBody, formattedText].map((write) => write({ text, images: [], isFormatted: true })),
    baseline: () => [text, text].map((typed) => bare.parse(typed)),
    baselineName: 'the bare parser twice',
  });
}
