import sanitizeHtml from 'sanitize-html';

const COLOUR = [/^#[0-9a-f]{3,8}$/i, /^rgba?\([\d\s.,%]+\)$/i, /^[a-z]+$/i];

const BLOCKS = 'p h1 h2 h3 h4 h5 h6 ul ol li blockquote pre hr div table thead tbody tr th td colgroup col';
const INLINE = 'strong b em i u s del strike code a mark span br img';

/** Images that need the reader's own sign-in would only show as broken frames. */
const canShow = (address = '') =>
  /^(data:image\/|https?:\/\/)/i.test(address) && !/^https?:[^?#]*\/api\/files\//i.test(address);

/** Keeps only the HTML that the note editor writes: other people's notes may hold anything. */
export const safeNoteHtml = (html: string | undefined): string =>
  sanitizeHtml(html ?? '', {
    allowedTags: `${BLOCKS} ${INLINE}`.split(' '),
    allowedAttributes: {
      a: ['href'],
      img: ['src', 'width', 'alt'],
      li: ['data-checked'],
      ul: ['data-type'],
      ol: ['start'],
      th: ['colspan', 'rowspan'],
      td: ['colspan', 'rowspan'],
      span: ['style'],
      mark: ['style'],
    },
    allowedStyles: { '*': { color: COLOUR, 'background-color': COLOUR } },
    allowedSchemes: ['http', 'https', 'mailto', 'tel'],
    allowedSchemesByTag: { img: ['data', 'http', 'https'] },
    allowProtocolRelative: false,
    exclusiveFilter: ({ tag, attribs }) => tag === 'img' && !canShow(attribs.src),
  }).trim();
