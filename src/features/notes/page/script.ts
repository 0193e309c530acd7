/** The code of the editor's page as one text. The build puts it in here: see `scripts/lib/note-page.cjs`. */
export const pageScript: string = '';
