import type { ResourceType } from '@/data/records';
import type { TextKey } from '@/i18n';

/** A row of a list: a check box, or a bullet when it is `plain`. */
export type ShareItem = { text: string; done: boolean; plain?: boolean };

/** A paragraph of a note. */
export type ShareTextBlock = { text: string; heading?: boolean };

export type ShareSection = {
  /** The task's own line, in the export of a project. */
  check?: ShareItem;
  title?: string;
  items?: ShareItem[];
  body?: ShareTextBlock[] | string;
  /** In pixels of the picture. The text and the page only check whether it is set. */
  indent?: number;
};

/** Something that the user may leave out. */
export type SharePart = {
  key: string;
  kind: 'description' | 'subtasks' | 'note' | 'checklist' | 'task';
  label: string;
};

/** What every export is made from. */
export type SharePayload = {
  type: ResourceType;
  title: string;
  /** Where QR codes and the closing line lead. */
  url: string;
  moreLabel: (count: number) => string;
  meta: string[];
  items: ShareItem[];
  body: ShareTextBlock[] | null;
  sections: ShareSection[] | null;
  emptyLabel: string | null;
  hasCompleted: boolean;
  parts: SharePart[];
  /** A note's stored HTML, for the PDF and the public page. */
  rawHtml?: string;
};

export type ShareOptions = {
  /** i18next's, or the server's own. */
  t: ((key: TextKey, values?: Record<string, unknown>) => string) &
    ((key: string, values: { defaultValue: string }) => string);
  locale: string;
  hideCompleted?: boolean;
  excluded?: ReadonlySet<string>;
  publicUrl?: string;
};
