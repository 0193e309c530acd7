import { newKey } from '@/data/offline';
import { createUnsent } from '@/data/unsent';
import { after } from '@/platform/clock';
import { contents } from '../delivery/contents';
import { dataUrl } from '../delivery/outbox';
import type { ChatAttachment, ChatImage } from '../delivery/pending-comment';

export type Attached = { images: readonly ChatImage[]; document: ChatAttachment | null };

/** A picture or document as it is stored. Its content lies in the named file. */
type Stored = { file: string; document?: Omit<ChatAttachment, 'base64'> };

/**
 * The outbox needs some time to store what was sent. If the app ends meanwhile, it comes back as a draft, whose
 * files must still be there.
 */
const DELETED_AFTER_MS = 500;

const unsentFiles = createUnsent<Stored[]>('message-files');
const fileNames = new WeakMap<ChatImage | ChatAttachment, string>();

function named<T extends ChatImage | ChatAttachment>(attachment: T, file: string): T {
  fileNames.set(attachment, file);
  return attachment;
}

function fileOf(attachment: ChatImage | ChatAttachment): string {
  const known = fileNames.get(attachment);
  if (known) return known;
  const file = `draft-${newKey()}`;
  void contents.keep(file, attachment.base64);
  named(attachment, file);
  return file;
}

/** What one user has attached to drafts. Like their texts, it survives a restart. */
export function createDraftFiles() {
  const unsent = unsentFiles();
  return {
    async read(place: string): Promise<Attached> {
      const images: ChatImage[] = [];
      let document: ChatAttachment | null = null;
      for (const { file, document: about } of unsent.get(place) ?? []) {
        const base64 = await contents.read(file).catch(() => null);
        if (base64 === null) continue;
        if (about) document = named({ ...about, base64 }, file);
        else images.push(named({ uri: dataUrl(base64), base64 }, file));
      }
      return { images, document };
    },

    /** Stores what is attached now, and deletes what no longer is. */
    keep(place: string, { images, document }: Attached): void {
      const attached: Stored[] = images.map((image) => ({ file: fileOf(image) }));
      if (document) {
        const { base64: _content, ...about } = document;
        attached.push({ file: fileOf(document), document: about });
      }
      const isAttached = ({ file }: Stored) => attached.some((other) => other.file === file);
      const removed = (unsent.get(place) ?? []).filter((stored) => !isAttached(stored));
      if (attached.length > 0) unsent.set(place, attached);
      else unsent.delete(place);
      if (removed.length === 0) return;
      after(DELETED_AFTER_MS, () => void contents.forget(removed.map(({ file }) => file)));
    },
  };
}
