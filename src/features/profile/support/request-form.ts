import type { SupportAttachment } from './draft-store';

export const LIMITS = { subject: [3, 200], description: [10, 10_000] } as const;
export const MOST_ATTACHMENTS = 10;

export type RequestForm = {
  isOpen: boolean;
  subject: string;
  description: string;
  /** Null until the user has chosen; "" if the request is about no workspace. */
  workspaceId: string | null;
  attachments: SupportAttachment[];
  includeDeviceInfo: boolean;
  consent: boolean;
};

export const EMPTY_FORM: RequestForm = {
  isOpen: false,
  subject: '',
  description: '',
  workspaceId: null,
  attachments: [],
  includeDeviceInfo: false,
  consent: false,
};

export const isTooShort = (text: string, field: keyof typeof LIMITS): boolean =>
  text.trim().length < LIMITS[field][0];

export const isComplete = ({ subject, description, consent }: RequestForm): boolean =>
  consent && !isTooShort(subject, 'subject') && !isTooShort(description, 'description');

const ACCEPTED = ['image/jpeg', 'image/png', 'image/webp', 'image/gif', 'application/pdf'];
export const ACCEPTED_TYPES: readonly string[] = ACCEPTED;

/** The type of a chosen file; null when it can't be attached. */
export function acceptedType(name: string, reported: string | undefined): string | null {
  const type = reported || (/\.pdf$/i.test(name) ? 'application/pdf' : '');
  return ACCEPTED.includes(type) ? type : null;
}
